using Newtonsoft.Json.Linq;
using Scene.Assets;

namespace Scene.Animation;

/// <summary>What the clips of a model are like, from the data that is written beside it.</summary>
public sealed class ModelClips : IAsset<ModelClips>
{
    private ModelClips(IReadOnlyDictionary<string, ClipInfo> clips) => Clips = clips;

    public static string Folder => "models";

    public static string Extension => ".clips.json";

    public IReadOnlyDictionary<string, ClipInfo> Clips { get; }

    public static ModelClips Read(AssetFile file)
    {
        var rows = file.ReadJson<Dictionary<string, Row>>();
        return new ModelClips(rows.ToDictionary(
            pair => pair.Key,
            pair => new ClipInfo(pair.Key, pair.Value.Seconds, pair.Value.Loops, (float?)pair.Value.Contact?["time"], pair.Value.Speed)));
    }

    private sealed record Row(float Seconds, bool Loops, float Speed, JObject? Contact);
}
