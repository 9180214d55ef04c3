namespace Sixaside.Window;

/// <summary>Who draws: a graphics card, or the processor in its place.</summary>
internal static class Renderer
{
    private const string CardFolder = "/dev/dri";

    /// <summary>
    /// Whether a graphics card is there, told without a window: the game's own window must know before it opens, and a first one that
    /// closes again takes some virtual displays with it.
    /// </summary>
    public static bool IsHardware =>
        !OperatingSystem.IsLinux()
        || (Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is null or "0" or "false"
            && Directory.Exists(CardFolder)
            && Directory.EnumerateFiles(CardFolder, "renderD*").Any());
}
