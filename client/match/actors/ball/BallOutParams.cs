using Newtonsoft.Json;
using Scene.Assets;

namespace Client.Match.Actors.Ball;

/// <summary>How the content has a ball fly that is played back from out of play.</summary>
public sealed class BallOutParams : IAsset<BallOutParams>
{
    // A curve of the content takes the place of the usual one.
    private static readonly JsonSerializerSettings Settings = new()
    {
        MissingMemberHandling = MissingMemberHandling.Error,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
    };

    public static string Folder => "match";

    public static string Extension => ".json";

    public BallMovementData MovementData { get; init; } = new();

    public static BallOutParams Read(AssetFile file) =>
        JsonConvert.DeserializeObject<BallOutParams>(file.ReadText(), Settings) ?? new BallOutParams();
}
