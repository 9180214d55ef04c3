using System.Runtime.InteropServices;
using Sixaside.Window;

namespace Sixaside.Input;

/// <summary>
/// Hears every press of the left mouse button, wherever it happens. The window only says whether the button is down at the moment; a tap on
/// a touchpad often begins and ends between two pictures.
/// </summary>
internal static unsafe partial class ButtonPresses
{
    private const int LeftButton = 1;

    private static readonly Func<bool> HasPressed = Listen();

    /// <summary>Whether the button went down since the last question.</summary>
    public static bool Any() => HasPressed();

    private static Func<bool> Listen()
    {
        try
        {
            return OperatingSystem.IsWindows() ? () => (GetAsyncKeyState(LeftButton) & 1) != 0
                : OperatingSystem.IsMacOS() ? ListenToMac()
                : ListenToX11();
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            return () => false;
        }
    }

    private static Func<bool> ListenToMac()
    {
        const int Session = 0;

        var known = CGEventSourceCounterForEventType(Session, LeftButton);
        return () => known != (known = CGEventSourceCounterForEventType(Session, LeftButton));
    }

    private static Func<bool> ListenToX11()
    {
        const int AllMice = 1;
        const int RawPress = 15;

        var display = XDisplay.Connection;
        if (display == 0)
        {
            return () => false;
        }

        var (major, minor) = (2, 0);
        _ = XIQueryVersion(display, ref major, ref minor);
        var bits = stackalloc byte[] { 0, 1 << (RawPress - 8) };
        var mask = new EventMask { Device = AllMice, Length = 2, Bits = bits };
        _ = XISelectEvents(display, XDefaultRootWindow(display), ref mask, 1);
        return () =>
        {
            // As long as the library's largest event.
            var storage = stackalloc long[24];
            var next = (Event*)storage;
            var hasPressed = false;
            while (XPending(display) > 0)
            {
                _ = XNextEvent(display, next);
                if (XGetEventData(display, next) != 0)
                {
                    hasPressed |= next->Data->Button == LeftButton;
                    XFreeEventData(display, next);
                }
            }

            return hasPressed;
        };
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int source, int type);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, Event* next);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, Event* cookie);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, Event* cookie);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, ref EventMask masks, int count);

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device;
        public int Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct Event
    {
        [FieldOffset(48)]
        public RawPress* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawPress
    {
        [FieldOffset(56)]
        public int Button;
    }
}
