using System.Numerics;
using Scene.Assets;

namespace Scene.Animation;

/// <summary>A short scene with fixed times: what moves where, and what plays when.</summary>
public sealed record TimelineDefinition(string Name, float Length, IReadOnlyList<TimelineTrack> Tracks) : IAsset<TimelineDefinition>
{
    public static string Folder => "timelines";

    public static string Extension => ".xml";

    public static TimelineDefinition Read(AssetFile file) => Read(file.ShortPath, file.ReadText());

    /// <summary>
    /// Reads a timeline's file:
    /// <code>
    /// &lt;timeline name="sad" length="2.5"&gt;
    ///   &lt;track name="camera"&gt;&lt;key at="0" x="0" y="4" z="-8" pitch="20"/&gt;&lt;key at="2.5" .../&gt;&lt;/track&gt;
    ///   &lt;track name="athlete"&gt;&lt;play at="0.2" state="Lose"/&gt;&lt;/track&gt;
    /// &lt;/timeline&gt;
    /// </code>
    /// </summary>
    public static TimelineDefinition Read(string file, string text)
    {
        var root = ContentElement.Parse(file, text);
        var tracks = root.Children.Select(ReadTrack).ToArray();
        var name = root.Need("name");
        var length = root.Number("length") ?? throw root.Fail("A timeline needs a length.");
        var definition = new TimelineDefinition(name, length, tracks);
        root.Close();
        return tracks.GroupBy(track => track.Name).FirstOrDefault(group => group.Count() > 1) is { } twice
            ? throw root.Fail($"Two tracks are called '{twice.Key}'.")
            : definition;
    }

    private static TimelineTrack ReadTrack(ContentElement place)
    {
        var keys = new List<TimelineKey>();
        var plays = new List<TimelinePlay>();
        foreach (var child in place.Children)
        {
            var at = child.Number("at", 0f);
            if (child.Name == "key")
            {
                keys.Add(new TimelineKey(
                    at,
                    new Vector3(child.Number("x", 0f), child.Number("y", 0f), child.Number("z", 0f)),
                    new Vector3(child.Number("pitch", 0f), child.Number("yaw", 0f), child.Number("roll", 0f)),
                    child.Choice("ease", Ease.InOut)));
            }
            else if (child.Name == "play")
            {
                plays.Add(new TimelinePlay(at, child.Need("state")));
            }
            else
            {
                throw child.Fail($"A track has no <{child.Name}>.");
            }

            child.Close();
        }

        var track = new TimelineTrack(place.Need("name"), [.. keys.OrderBy(key => key.At)], [.. plays.OrderBy(play => play.At)]);
        place.Close();
        return track;
    }
}

public sealed record TimelineTrack(string Name, IReadOnlyList<TimelineKey> Keys, IReadOnlyList<TimelinePlay> Plays);

/// <summary>A pose relative to the timeline's own object, and how it is reached.</summary>
public sealed record TimelineKey(float At, Vector3 Position, Vector3 Angles, Ease Ease);

public sealed record TimelinePlay(float At, string State);
