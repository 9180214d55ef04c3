using Client.Core;
using Client.Core.Animation;
using Client.Core.Records;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;
using Newtonsoft.Json;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>The rewards of missions that are done, as the server describes them on one widget.</summary>
public sealed class ClaimMissionMapper : ITypedFlexWidgetMapper<ClaimMissionMapper.MappedPayload>
{
    public static ClaimMissionMapper Instance { get; } = new();

    public bool CanMap(string? widgetType) => widgetType == "claim_mission";

    /// <summary>Without a reward there is nothing to claim.</summary>
    public MappedPayload? Parse(ServerWidgetData serverData) =>
        serverData.Payload.Read<MappedPayload>() is { FirstClaim.Mission.Reward.Length: > 0 } payload
            ? payload with { Asset = serverData.Asset ?? string.Empty }
            : null;

    public TypedWidgetData<MappedPayload> Map(MappedPayload payload)
    {
        var widget = new TypedWidgetData<MappedPayload> { Asset = payload.Asset, Type = payload.Type, MappedPayload = payload };
        widget.AddField("RewardToDisplay", payload.FirstClaim!.Mission.Reward![0]);
        widget.AddField("MissionType", payload.MissionType);
        widget.AddField("NotificationCounter", $"{payload.Claims.Length}");
        widget.AddField("HasNotification", payload.Claims.Length > 1);
        widget.AddField("CTASig", payload.FirstClaim.CTA is [{ Signiature: var signature }, ..] ? signature : null);
        return widget;
    }

    public sealed record MappedPayload(string Type, string MissionType, ProgressionStatus[] Claims)
    {
        [JsonIgnore]
        public string Asset { get; init; } = string.Empty;

        [JsonIgnore]
        public ProgressionStatus? FirstClaim => Claims?.FirstOrDefault();
    }
}

/// <summary>Offers the reward of a mission, and says how many more wait behind it.</summary>
public sealed class ClaimMissionWidget : FlexWidget
{
    [ViewPart] private readonly GBRewardDisplay _rewardDisplay = null!;
    [ViewPart("counter")] private readonly Label _counterField = null!;
    [ViewPart("counter")] private readonly SceneObject _counterGO = null!;
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly GBLocalRewardPlacement _localRewardPlacement = null!;

    /// <summary>How long it lets others come first, in seconds.</summary>
    [ViewSetting] private readonly float _showDelay = 0.5f;
    private Action? _onClickAction;
    private IReadOnlyList<PackedReward> _packs = [];

    public ClaimMissionMapper.MappedPayload Payload { get; private set; } = null!;

    public string LocalRewardId => _localRewardPlacement.LocalPlacementId;

    public string? MissionType => Data?.GetFieldData<string>("MissionType");

    private bool HasRewardToShow => _packs.Count > 0;

    /// <summary>Unseen until <see cref="Show"/>.</summary>
    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        Payload = ((TypedWidgetData<ClaimMissionMapper.MappedPayload>)data).MappedPayload!;
        _localRewardPlacement.UpdatePlacementId(data.GetFieldData<string>("CTASig") ?? string.Empty);
        Hide();
    }

    public void SetPopulatedRewards(IReadOnlyList<PackedReward> packs) => _packs = packs;

    public void SetOnClickAction(Action claim) => _onClickAction = claim;

    public void Show()
    {
        if (HasRewardToShow)
        {
            TaskUtils.DelayedInvokation(_showDelay, Appear, World.Clock).Forget();
        }

        void Appear()
        {
            if (this.IsAlive())
            {
                SceneObject.SetActive(true);
            }
        }
    }

    public void Hide() => SceneObject.SetActive(false);

    public void RefreshReward()
    {
        if (HasRewardToShow)
        {
            _counterGO.SetActive(Payload.Claims.Length > 1);
            _counterField.Text = $"{Payload.Claims.Length}";
            DisplayReward(_packs[0]);
        }
    }

    public void DisplayReward(PackedReward pack)
    {
        _rewardDisplay.DisplayReward(pack);
        _animator.TrySetTrigger("Refresh");
    }

    protected override void Awake() => _button.Clicked += OnButtonPressed;

    private void OnButtonPressed()
    {
        _animator.TrySetTrigger("Click");
        _onClickAction?.Invoke();
    }
}
