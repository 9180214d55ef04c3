using Client.Core.Records;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>The bet of a match makes a mission pay more. Of what its bag holds, only that is told of which there is more now.</summary>
public sealed class MissionResizedWidgetMapper : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "mission_rewards_resized";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var (before, now) = (HeapsOf(payload.Previous), HeapsOf(payload.Current));
        if (now.Find(heap => AmountOf(heap) > AmountOf(SameIn(before, heap))) is not { } grown)
        {
            return null;
        }

        var usual = SameIn(before, grown) ?? grown;
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("RewardsText", payload.Field.Multiplier);
        widget.AddField("CurrentRewardBag", usual.GetPackAssetSize());
        widget.AddField("NewRewardBag", grown.GetPackAssetSize());
        widget.AddField("CurrentReward", usual);
        widget.AddField("NewReward", grown);
        return widget;

        static PackedReward? SameIn(List<PackedReward> heaps, PackedReward heap) =>
            heaps.Find(other => other.GetCurrencyType() == heap.GetCurrencyType());

        static float AmountOf(PackedReward? heap) => heap?.GetCurrency(heap.GetCurrencyType())?.Amount ?? 0f;
    }

    private static List<PackedReward> HeapsOf(MissionState? moment) =>
        moment?.Mission.Packs?.FindAll(pack => pack.Type == RewardType.Currency) is { Count: > 0 } heaps
            ? [.. PackedReward.Sum(heaps).Split()]
            : [];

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

/// <summary>Shows what a mission usually pays, and then what the bet has made of it.</summary>
public sealed class MissionResizedFlexWidget : FlexWidget
{
    // What was much already makes more of a stir.
    private const int BagsOfOneIntensity = 3;

    [ViewPart] private readonly GBRewardDisplay _bag = null!;
    [ViewPart] private readonly Label _bagAmount = null!;
    [ViewPart] private readonly Label _rewardsText = null!;

    /// <summary>So long the usual reward is seen.</summary>
    [ViewSetting] private readonly float _newDuration = 0f;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _rewardsText.Text = $"x{data.GetFieldData<int>("RewardsText")}";
        Show(data.GetFieldData<PackedReward>("CurrentReward")!);
    }

    /// <param name="shown">Completed with the new bag in sight.</param>
    public void PlayAnimation(TaskCompletionSource<int>? shown = null)
    {
        SceneObject.SetActive(true);
        StartRoutine(Play(shown));
    }

    private IEnumerator<Wait> Play(TaskCompletionSource<int>? shown)
    {
        Show(Data!.GetFieldData<PackedReward>("CurrentReward")!);
        yield return Wait.Seconds(_newDuration);
        Show(Data.GetFieldData<PackedReward>("NewReward")!);
        World.Tweens.PunchScale(SceneObject, 0.3f + (0.15f * GetActiveCurrentBagIndex()), seconds: 0.3f);
        shown?.TrySetResult(1);
    }

    private int GetActiveCurrentBagIndex() => Data!.GetFieldData<int>("CurrentRewardBag") / BagsOfOneIntensity;

    private void Show(PackedReward heap)
    {
        _bag.DisplayReward(heap);
        _bagAmount.Text = PrizeLook.Of(heap).Text;
    }
}
