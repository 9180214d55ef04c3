using Client.Core.Records;
using Newtonsoft.Json;
using Scene.Assets;

namespace Client.Features.Athletes;

/// <summary>How athletes behave on each screen.</summary>
public sealed class ScreenToAnimationStateCollection : IAsset<ScreenToAnimationStateCollection>
{
    private static readonly JsonSerializerSettings Settings = new()
    {
        MissingMemberHandling = MissingMemberHandling.Error,
        ContractResolver = NewSoftJsonSerializer.Contracts,
    };

    public static string Folder => "game";

    public static string Extension => ".json";

    public required IReadOnlyList<ScreenToAnimationState> ScreenToAnimationStateList { get; init; }

    public static ScreenToAnimationStateCollection Read(AssetFile file) =>
        JsonConvert.DeserializeObject<ScreenToAnimationStateCollection>(file.ReadText(), Settings)!;

    public ScreenToAnimationState? GetScreenToAnimationState(ScreensWithAthletes screen) =>
        ScreenToAnimationStateList.FirstOrDefault(state => state.Screen == screen);
}

/// <summary>How an athlete behaves on a screen.</summary>
/// <param name="Screen">Where.</param>
/// <param name="AnimationState">What it does when the screen opens.</param>
/// <param name="HasIdleBreaker">Whether it does something now and then.</param>
/// <param name="IdleBreakerDelay">Seconds of standing until then.</param>
/// <param name="HasRandomness">Whether that time differs from athlete to athlete.</param>
/// <param name="RandomRange">How many seconds longer it may be.</param>
public sealed record ScreenToAnimationState(
    ScreensWithAthletes Screen = ScreensWithAthletes.Lobby,
    MetaAthletesAnimationsEnum AnimationState = MetaAthletesAnimationsEnum.None,
    bool HasIdleBreaker = false,
    float IdleBreakerDelay = 5f,
    bool HasRandomness = false,
    float RandomRange = 3f);
