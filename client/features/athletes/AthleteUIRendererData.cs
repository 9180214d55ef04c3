using Client.Core.Records;

namespace Client.Features.Athletes;

public sealed class AthleteUIRendererData : BaseDataRecord
{
    public ScreenToAnimationStateCollection ScreenToAnimationStateCollection { get; set; } = null!;

    public override string GetJSONName() => "athlete_renderer";
}
