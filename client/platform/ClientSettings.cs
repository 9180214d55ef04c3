using Scene.Assets;

namespace Client.Platform;

/// <summary>What the program that runs the client tells it about its surroundings.</summary>
public sealed record ClientSettings
{
    private static readonly SocketsHttpHandler SharedHandler = new();

    private readonly Uri _serverAddress = null!;

    /// <summary>The game server's endpoint. Players' tokens go there, so only this computer may be reached without encryption.</summary>
    public required Uri ServerAddress
    {
        get => _serverAddress;
        init => _serverAddress = value is { IsAbsoluteUri: true } && (value.Scheme == Uri.UriSchemeHttps || value.IsLoopback)
            ? value
            : throw new ArgumentException($"'{value}' is no https address. Only a server on this computer can do without.");
    }

    /// <summary>Where this player's files are kept.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Where the letters of the game's own server lie, whose accounts are on this computer as well. None for any other server.</summary>
    public string? Mailbox { get; init; }

    /// <summary>The program around the client.</summary>
    public GameHost Host { get; init; } = new();

    /// <summary>
    /// Goes on within a step, and tells how long it has been busy, so that large screens are made in several. Goes on, too, while the game
    /// stands still behind other windows. With the game's own clock everything takes the same steps on every machine.
    /// </summary>
    public TimeProvider OutsideTime { get; set; } = TimeProvider.System;

    /// <summary>Where files are read and written: not on the main thread, which must not wait for a disk.</summary>
    public TaskScheduler FileWork { get; init; } = TaskScheduler.Default;

    /// <summary>The game's content.</summary>
    public AssetStore Content { get; init; } = AssetStore.Shared;

    /// <summary>
    /// Where to report payments without goods, as "https://user:password@desk.example/tickets". Without it, they only stand in the crash
    /// log.
    /// </summary>
    public Uri? SupportDesk { get; set; }

    /// <summary>Where bundles are downloaded from. Without it there are only those that came with the game.</summary>
    public Uri? BundleAddress { get; init; }

    /// <summary>Carries the downloads.</summary>
    public HttpMessageHandler DownloadHandler { get; init; } = SharedHandler;

    /// <summary>Takes the lines of reports, each with its file's name, in place of files in the player's folder.</summary>
    public Action<string, string>? ReportSink { get; init; }
}
