using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>Copies pixels between framebuffers where they lie. The window's own is 0.</summary>
internal static partial class PixelCopy
{
    private const uint Reading = 0x8CA8;
    private const uint Drawing = 0x8CA9;
    private const int Colours = 0x4000;

    /// <summary>What is drawn next goes to the target, until another framebuffer is chosen.</summary>
    /// <param name="source">The framebuffer to read.</param>
    /// <param name="left">The first column, from the left.</param>
    /// <param name="low">The first row, from below.</param>
    /// <param name="target">The framebuffer to write, from the given place on.</param>
    public static void Copy(uint source, int left, int low, int width, int height, uint target, int toLeft = 0, int toLow = 0)
    {
        Rlgl.BindFramebuffer(Reading, source);
        Rlgl.BindFramebuffer(Drawing, target);
        Copy(left, low, left + width, low + height, toLeft, toLow, toLeft + width, toLow + height, Colours);
    }

    // Raylib-cs knows it without its parameters.
    [LibraryImport(Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    private static partial void Copy(int left, int low, int right, int high, int toLeft, int toLow, int toRight, int toHigh, int what);
}
