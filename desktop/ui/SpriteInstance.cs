using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixaside.Ui;

/// <summary>One piece of a texture as the graphics card gets it; the shader "sprite" explains the numbers.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct SpriteInstance
{
    public Vector4 Area;
    public Vector4 Pivot;
    public Vector4 Source;
    public Color Tint;
    public Vector4 Fade;
    public float Lean;
}
