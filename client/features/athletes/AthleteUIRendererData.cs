using Client.Core.Records;

namespace Client.Features.Athletes;

public sealed class AthleteUIRendererData : BaseDataRecord
{
    public const string ScreenToAnimationStateName = "ScreenToAnimationStateCollection";

    public ScreenToAnimationStateCollection ScreenToAnimationStateCollection { get; set; } = null!;

    public override string GetJSONName() => "athlete_renderer";
}
