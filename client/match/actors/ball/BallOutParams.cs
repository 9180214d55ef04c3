using Scene.Assets;

namespace Client.Match.Actors.Ball;

/// <summary>How the content has a ball fly that is played back from out of play.</summary>
public sealed class BallOutParams : IAsset<BallOutParams>
{
    public static string Folder => "match";

    public static string Extension => ".json";

    public BallMovementData MovementData { get; init; } = new();

    public static BallOutParams Read(AssetFile file) => file.ReadJson<BallOutParams>();
}
