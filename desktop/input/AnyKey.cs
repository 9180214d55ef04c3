using System.Runtime.InteropServices;
using Sixaside.Window;

namespace Sixaside.Input;

/// <summary>Knows of keys that went down in another window. This one hears of them only when they repeat, and takes that for a press.</summary>
internal static unsafe partial class AnyKey
{
    /// <summary>Whether a key is down, whatever it is.</summary>
    public static bool IsDown()
    {
        try
        {
            return OperatingSystem.IsWindows() ? Enumerable.Range(8, 247).Any(key => GetAsyncKeyState(key) < 0)
                : OperatingSystem.IsMacOS() ? Enumerable.Range(0, 128).Any(key => CGEventSourceKeyState(source: 0, (ushort)key) != 0)
                : IsDownInX11();
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            return false;
        }
    }

    private static bool IsDownInX11()
    {
        const int Bytes = 32;

        var keys = stackalloc byte[Bytes];
        return XDisplay.Connection != 0
            && XQueryKeymap(XDisplay.Connection, keys) != 0
            && new ReadOnlySpan<byte>(keys, Bytes).ContainsAnyExcept((byte)0);
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial byte CGEventSourceKeyState(int source, ushort key);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryKeymap(nint display, byte* keys);
}
