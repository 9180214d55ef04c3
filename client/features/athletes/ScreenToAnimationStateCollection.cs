using Scene.Assets;

namespace Client.Features.Athletes;

/// <summary>How athletes behave on each screen.</summary>
public sealed class ScreenToAnimationStateCollection : IAsset<ScreenToAnimationStateCollection>
{
    public static string Folder => "game";

    public static string Extension => ".json";

    public required IReadOnlyList<ScreenToAnimationState> ScreenToAnimationStateList { get; init; }

    public static ScreenToAnimationStateCollection Read(AssetFile file) => file.ReadJson<ScreenToAnimationStateCollection>();

    public ScreenToAnimationState? GetScreenToAnimationState(ScreensWithAthletes screen) =>
        ScreenToAnimationStateList.FirstOrDefault(state => state.Screen == screen);
}

/// <summary>How an athlete behaves on a screen.</summary>
public sealed record ScreenToAnimationState
{
    public ScreensWithAthletes Screen { get; init; } = ScreensWithAthletes.Lobby;

    /// <summary>What it does when the screen opens.</summary>
    public MetaAthletesAnimationsEnum AnimationState { get; init; } = MetaAthletesAnimationsEnum.None;

    /// <summary>Whether it does something now and then.</summary>
    public bool HasIdleBreaker { get; init; }

    /// <summary>Seconds of standing until then.</summary>
    public float IdleBreakerDelay { get; init; } = 5f;

    /// <summary>Whether that time differs from athlete to athlete.</summary>
    public bool HasRandomness { get; init; }

    /// <summary>How many seconds longer it may be.</summary>
    public float RandomRange { get; init; } = 3f;
}
