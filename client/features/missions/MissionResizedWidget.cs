using Client.Core.Animation;
using Client.Core.Records;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>The bet of a match makes a mission pay more. The first heap of what it pays stands for all.</summary>
public sealed class MissionResizedWidgetMapper : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "mission_rewards_resized";

    public WidgetData Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var now = HeapOf(payload.Current);
        var before = HeapOf(payload.Previous) ?? now;
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("RewardsText", payload.Field.Multiplier);
        widget.AddField("CurrentRewardBagActive", true);
        widget.AddField("CurrentRewardBag", before?.GetPackAssetSize() ?? -1);
        widget.AddField("NewRewardBagActive", false);
        widget.AddField("NewRewardBag", now?.GetPackAssetSize() ?? -1);
        widget.AddField("CurrentReward", before);
        widget.AddField("NewReward", now);
        return widget;
    }

    private static PackedReward? HeapOf(MissionState? moment) => moment?.Mission.Packs?.Find(pack => pack.Type == RewardType.Currency);

    /// <param name="Type">What the widget is.</param>
    /// <param name="Field">What has made the difference.</param>
    /// <param name="Previous">With what the mission pays without it.</param>
    /// <param name="Current">With what it pays now.</param>
    public sealed record MappedPayload(string Type, Field Field, MissionState? Previous, MissionState Current);

    public sealed record Field(string? Name, int Multiplier);

    public sealed record MissionState(Mission Mission);

    /// <param name="ID">Its name for the server.</param>
    /// <param name="Type">"daily" or "quest".</param>
    /// <param name="Progress">How far it is.</param>
    /// <param name="Packs">What it pays.</param>
    public sealed record Mission(string ID, string Type, MissionProgress? Progress, List<PackedReward>? Packs);
}

/// <summary>Shows what a mission usually pays, then what the bet has made of it, and goes.</summary>
public sealed class MissionResizedFlexWidget : FlexWidget
{
    // What was much already makes more of a stir.
    private const int BagsOfOneIntensity = 3;

    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly GBRewardDisplay _currentBag = null!;
    [ViewPart] private readonly Label _currentAmount = null!;
    [ViewPart] private readonly GBRewardDisplay _newBag = null!;
    [ViewPart] private readonly Label _newAmount = null!;
    [ViewPart] private readonly Label _rewardsText = null!;

    /// <summary>So long the new reward is seen.</summary>
    [ViewSetting] private readonly float _newDuration = 0f;

    /// <summary>And so much longer.</summary>
    [ViewSetting] private readonly float _stayDuration = 0f;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _rewardsText.Text = $"x{data.GetFieldData<int>("RewardsText")}";
        Show(data.GetFieldData<PackedReward>("CurrentReward"), _currentBag, _currentAmount);
        Show(data.GetFieldData<PackedReward>("NewReward"), _newBag, _newAmount);
    }

    /// <param name="shown">Completed when it has gone.</param>
    public void PlayAnimation(TaskCompletionSource<int>? shown = null)
    {
        SceneObject.SetActive(true);
        StartRoutine(Play(shown));
    }

    public void Show() => PlayAnimation();

    public void ShowNew() => PlayAnimation();

    /// <summary>How much of a stir it makes.</summary>
    public int GetActiveCurrentBagIndex() => Math.Max(Data!.GetFieldData<int>("CurrentRewardBag"), 0) / BagsOfOneIntensity;

    private static void Show(PackedReward? heap, GBRewardDisplay bag, Label amount)
    {
        bag.DisplayBest(heap is null ? null : [heap]);
        amount.Text = heap is null ? string.Empty : PrizeLook.Of(heap).Text;
    }

    private IEnumerator<Wait> Play(TaskCompletionSource<int>? shown)
    {
        _animator.TrySetTrigger("ShowCurrentTrigger");
        yield return Wait.For(_animator.WaitForAnimationEnd("CurrentShown"));
        World.Tweens.PunchScale(SceneObject, 0.3f + (0.15f * GetActiveCurrentBagIndex()), seconds: 0.3f);
        yield return Wait.Seconds(_newDuration);
        if (_stayDuration > 0f)
        {
            yield return Wait.Seconds(_stayDuration);
        }

        _animator.TrySetTrigger("HideTrigger");
        yield return Wait.For(_animator.WaitForAnimationEnd("HideNew"));
        shown?.TrySetResult(1);
    }
}
