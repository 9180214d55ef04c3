using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Something that the player may do from now on.</summary>
public sealed class FeatureRewardWidget : RewardWidget
{
    private const float SecondsToRead = 2.5f;

    [ViewPart] private readonly States _feature = null!;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _feature.Show(data.GetFieldData<string>("Feature")!);
    }

    protected override IEnumerator<Wait> Play(bool showOpaqueBackground)
    {
        InterfaceSound.Play("fanfare");
        StartRoutine(Animate("Clicked"));
        yield return Pause(SecondsToRead);
    }
}
