using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Sixaside.Window;

/// <summary>
/// Tells why no window can be opened, and ends the program: Raylib notes down that there is no OpenGL, and breaks down on its next line.
/// </summary>
internal static unsafe partial class WindowTrouble
{
    private const string Advice =
        "Sixaside cannot open its window: it needs a display with OpenGL 3.3. Update the driver of your graphics card, and play on the "
            + "computer itself, not by remote desktop.";

    public static void Watch() => Raylib.SetTraceLogCallback(&Hear);

    public static void StopWatching() => Raylib.SetTraceLogCallback(null);

    [DoesNotReturn]
    public static void End(string reason)
    {
        // Whoever starts the game by a double click sees no terminal.
        CrashLog.Write(reason);
        Terminal.Tell($"{Advice} ({reason})");
        if (OperatingSystem.IsWindows())
        {
            _ = MessageBox(owner: 0, Advice, GameWindow.Title, kind: 0);
        }

        Environment.Exit(1);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* values)
    {
        var line = Logging.GetLogMessage((nint)format, (nint)values);
        if (NoOpenGL().IsMatch(line))
        {
            End(line);
        }

        Terminal.Tell(line);
    }

    // GLFW's numbers for none, for one that is too old, and for one without a fitting window; and all that the system's own part says.
    [GeneratedRegex("^GLFW: Error: (65542|65543|65545|.*(GLX|WGL):)")]
    private static partial Regex NoOpenGL();

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
