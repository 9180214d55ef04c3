using Client.Core.Animation;
using Client.Core.Records;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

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
        if (now is not null)
        {
            var look = PrizeLook.Of(now);
            widget.AddField("RewardPicture", look.Picture);
            widget.AddField("RewardColor", look.Color.ToString());
        }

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
    private const int BagsOfOneIntensity = 3;

    [ViewPart] private readonly Animator _animator = null!;

    // From the smallest to the largest.
    [ViewPart("currentBag")] private readonly List<SceneObject> _currentEnergySizeToBags = [];
    [ViewPart("newBag")] private readonly List<SceneObject> _newEnergySizeToBags = [];

    /// <summary>So long the new reward is seen.</summary>
    [ViewSetting] private readonly float _newDuration = 0f;

    /// <summary>And so much longer.</summary>
    [ViewSetting] private readonly float _stayDuration = 0f;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        ShowBag(_currentEnergySizeToBags, data.GetFieldData<int>("CurrentRewardBag"));
        ShowBag(_newEnergySizeToBags, data.GetFieldData<int>("NewRewardBag"));
    }

    /// <param name="shown">Completed when it has gone.</param>
    public void PlayAnimation(TaskCompletionSource<int>? shown = null)
    {
        SceneObject.SetActive(true);
        StartRoutine(Play(shown));
    }

    public void Show() => PlayAnimation();

    public void ShowNew() => PlayAnimation();

    /// <summary>How much of a stir it makes: what was much already makes more.</summary>
    public int GetActiveCurrentBagIndex() => Math.Max(_currentEnergySizeToBags.FindIndex(bag => bag.IsActive), 0) / BagsOfOneIntensity;

    private static void ShowBag(List<SceneObject> bags, int size)
    {
        for (var i = 0; i < bags.Count; i++)
        {
            bags[i].SetActive(i == size);
        }
    }

    private IEnumerator<Wait> Play(TaskCompletionSource<int>? shown)
    {
        _animator.SetFloat("Intensity", GetActiveCurrentBagIndex());
        _animator.TrySetBool("ShowNewBool", value: true);
        _animator.TrySetTrigger("ShowCurrentTrigger");
        yield return Wait.For(_animator.WaitForAnimationEnd("CurrentShown"));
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
