using System.Runtime.InteropServices;

namespace Sixaside.Window;

/// <summary>A connection to a Linux desktop beside that of the window. It stays: some virtual displays end with their last one.</summary>
internal static partial class XDisplay
{
    /// <summary>0 where there is no display.</summary>
    public static readonly nint Connection = Open();

    private static nint Open()
    {
        try
        {
            return XOpenDisplay(0);
        }
        catch (DllNotFoundException)
        {
            return 0;
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);
}
