using Newtonsoft.Json;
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
        var rows = JsonConvert.DeserializeObject<Dictionary<string, Row>>(file.ReadText()) ?? [];
        return new ModelClips(rows.ToDictionary(
            pair => pair.Key,
            pair => new ClipInfo(pair.Key, pair.Value.Seconds, pair.Value.Loops, pair.Value.Contact?.Time, pair.Value.Speed)));
    }

    private sealed record Row(float Seconds, bool Loops, float Speed, Contact? Contact);

    private sealed record Contact(float Time);
}
