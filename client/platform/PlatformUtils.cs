namespace Client.Platform;

public static class PlatformUtils
{
    public const string Android = "Android";
    public const string IOS = "Apple";

    /// <summary>What was given to the build.</summary>
    public static string ApplicationVersion { get; } = typeof(PlatformUtils).Assembly.GetName().Version!.ToString(fieldCount: 3);

    /// <summary>The store that the game came from; nothing on a desktop.</summary>
    public static string GetPlatform() => OperatingSystem.IsAndroid() ? Android : OperatingSystem.IsIOS() ? IOS : string.Empty;
}
