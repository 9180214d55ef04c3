using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Ui.Sound;

namespace Client.Features.Athletes;

/// <summary>Knows the athletes of the game and what they show on the pitch.</summary>
public interface IAthletesProviderModule
{
    /// <summary>The name of a clip with which an athlete shortens a long rest.</summary>
    string? GetIdleBreakClip(string templateId, bool hasBall);

    /// <summary>What athletes show and what is heard after that result.</summary>
    MatchResultData? MatchResultData(MatchResult result);
}

/// <summary>What athletes show, and what is heard, after a match.</summary>
public sealed class MatchResultData
{
    /// <summary>Names of clips.</summary>
    public WeightedBucket<string> Animations { get; set; } = new();

    public SoundDesign? Music { get; set; }
}
