using Scene.Rendering;

namespace Sixaside.Figures;

/// <summary>Which face belongs to what an athlete does. The file lies beside the model and is written by hand.</summary>
internal sealed class FigureMoods
{
    // Shining eyes stay the same in all moods.
    private const string Shining = "glow";

    private const string AnyTemper = "*";
    private const float BlinkSeconds = 0.14f;

    // They stay as they are: there is no lid to fall.
    private static readonly string[] ClosedEyes = ["happy", "wink"];

    private readonly IReadOnlyCollection<Mood> _moods;
    private readonly Dictionary<string, Mood?> _byClip = new(StringComparer.Ordinal);

    public FigureMoods(string path) => _moods = ContentFile.Read<Dictionary<string, Mood>>(path).Values;

    /// <summary>How far the lids have fallen, 0 to 1. Each look blinks at its own times.</summary>
    public static float Lids(FigureLook look, double seconds)
    {
        if (ClosedEyes.Contains(look.Face.Eyes))
        {
            return 0f;
        }

        var pause = 2.6 + (look.Number * 0.618 % 1.0 * 2.4);
        var time = (seconds + (look.Number * 1.7)) % pause;

        // In three positions: each is a picture that may have to be painted.
        return time > BlinkSeconds ? 0f : Math.Abs(time - (BlinkSeconds / 2f)) < BlinkSeconds / 4f ? 1f : 0.5f;
    }

    public FigureLook In(FigureLook look, string? clip)
    {
        if (clip is null || Find(clip) is not { } mood)
        {
            return look;
        }

        var face = look.Face;
        return look with
        {
            Face = face with
            {
                Eyes = face.Eyes == Shining ? Shining : mood.Eyes ?? face.Eyes,
                Brows = mood.Brows ?? face.Brows,
                Mouth = mood.Mouth ?? face.Mouth,
            },
        };
    }

    private Mood? Find(string clip)
    {
        if (!_byClip.TryGetValue(clip, out var found))
        {
            found = _moods.FirstOrDefault(mood => mood.Clips.Any(name => name.StartsWith(AnyTemper, StringComparison.Ordinal)
                ? clip.EndsWith(name[AnyTemper.Length..], StringComparison.Ordinal)
                : clip == name));
            _byClip.Add(clip, found);
        }

        return found;
    }

    /// <param name="Clips">Their names; "*Win" is that of every temper.</param>
    private sealed record Mood(IReadOnlyList<string> Clips, string? Eyes = null, string? Brows = null, string? Mouth = null);
}
