using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixaside.Window;

/// <summary>Who draws: a graphics card, or the processor in its place.</summary>
internal static unsafe class Renderer
{
    private const string CardFolder = "/dev/dri";

    private static readonly delegate* unmanaged<void> Flush =
        !IsHardware && NativeLibrary.TryLoad("libGL.so.1", out var library) && NativeLibrary.TryGetExport(library, "glFlush", out var flush)
            ? (delegate* unmanaged<void>)flush
            : null;

    /// <summary>
    /// Whether a graphics card is there, told without a window: the game's own window must know before it opens, and a first one that
    /// closes again takes some virtual displays with it.
    /// </summary>
    public static bool IsHardware =>
        !OperatingSystem.IsLinux()
        || (Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is null or "0" or "false"
            && Directory.Exists(CardFolder)
            && Directory.EnumerateFiles(CardFolder, "renderD*").Any());

    /// <summary>
    /// In the middle of a picture. A processor would only begin to draw at its end: this way its other cores draw what is there so far,
    /// while this one prepares the rest.
    /// </summary>
    public static void DrawSoFar()
    {
        if (Flush is not null)
        {
            Rlgl.DrawRenderBatchActive();
            Flush();
        }
    }
}
