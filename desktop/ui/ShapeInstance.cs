using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixaside.Ui;

/// <summary>One rounded box as the graphics card gets it; the shader "shape" explains the numbers. All lengths are pixels.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct ShapeInstance
{
    public Vector4 Area;
    public Vector4 Pivot;
    public Vector4 Box;
    public Vector4 More;
    public Vector4 Face;
    public Color Top;
    public Color Bottom;
    public Color Edge;
    public Color Lip;
    public Vector4 Fade;
}
