using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>What is on the card of a mission. There is a view for each state.</summary>
public sealed class GBMissionStateWidget : FlexWidget
{
    // What the server can count.
    private static readonly Dictionary<string, string> Icons = new()
    {
        ["play_matches"] = "whistle",
        ["win_matches"] = "tournament",
        ["score_goals"] = "ball",
        ["shoot_on_goal"] = "skill-shot",
        ["score_in_one_match"] = "ball",
        ["win_by"] = "up",
        ["keep_clean_sheet"] = "role-keeper",
        ["win_league_points"] = "ranks",
    };

    [ViewPart] private readonly Button _card = null!;
    [ViewPart] private readonly Label _number = null!;
    [ViewPart] private readonly Image _icon = null!;
    [ViewPart] private readonly PrizeLine _prizes = null!;
    [ViewPart] private readonly SceneObject _note = null!;
    [ViewPart] private readonly States _reward = null!;
    [ViewPart] private readonly NewcomerFrame _newcomer = null!;
    [ViewPart] private readonly Label _newcomerName = null!;
    [ViewPart] private readonly Label? _hint;
    [ViewPart] private readonly Button? _claimRewardsButton;
    [ViewPart] private readonly Button? _playButton;
    [ViewPart("playButton")] private readonly States? _play;
    [ViewPart] private readonly States? _chapter;
    private IReadOnlyList<PackedReward> _packs = [];
    private Action<string>? _claimRewardAction;
    private Action? _playAction;
    private string _signature = string.Empty;
    private bool _isQuest;
    private bool _canPlay = true;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _signature = data.GetFieldData<string>("RewardSignature") ?? string.Empty;
        _packs = data.GetFieldData<List<PackedReward>>("Packs") ?? [];
        _icon.Sprite = Icons.GetValueOrDefault(data.GetFieldData<string>("MissionType") ?? string.Empty, "drills");
        var chapter = data.GetFieldData<string>("Chapter")!;
        _isQuest = chapter is "weekly" or "legend";
        _chapter?.Show(chapter);
        _prizes.Show(_packs);
        _reward.Show(data.GetFieldData<bool>("HasAthleteReward") ? "athlete" : "things");
        var name = data.GetFieldData<string>("AthleteName");
        _newcomerName.SceneObject.SetActive(name is not null);
        _newcomerName.Text = $"{name} LVL {data.GetFieldData<int>("AthleteLevel")}";
        _card.Clicked += PressCard;
        _claimRewardsButton?.Clicked += Claim;
        _playButton?.Clicked += () => _playAction?.Invoke();
    }

    public void SetClaimButtonAction(Action<string> claim) => _claimRewardAction = claim;

    /// <param name="play">Plays the match that moves the mission on.</param>
    /// <param name="isPractice">Whether the next one does not.</param>
    /// <param name="canRaiseBet">Whether what grows with the bet of the match is told by itself.</param>
    public void SetPlayButtonAction(Action play, bool isPractice, bool canRaiseBet)
    {
        _playAction = play;
        _play?.Show(isPractice ? "practice" : "match");
        if (canRaiseBet && _playButton is not null)
        {
            _prizes.Show(_packs, isWagerApart: true);
        }
    }

    public Task ShowAthleteReward(IAthleteUIRendererModule renderer) =>
        _packs.LastOrDefault(pack => pack.Athlete is not null)?.Athlete is { } newcomer
            ? _newcomer.Show(newcomer, renderer)
            : Task.CompletedTask;

    public void SetNumber(int number)
    {
        _number.Text = $"{number}";
        _hint?.Text = $"After {(_isQuest ? "quest" : "drill")} {number - 1}";
    }

    /// <param name="canPlay">Not while somebody claims one after the other: the next press would begin a match.</param>
    public void Focus(bool canPlay)
    {
        _canPlay = canPlay;
        World.Input.Focus.Set(_claimRewardsButton ?? (canPlay ? _playButton : null) ?? _card);
    }

    public void Celebrate()
    {
        World.Tweens.PunchScale(_note, 0.4f, 0.22f, swings: 1);
        InterfaceSound.Play("chime");
    }

    private void Claim()
    {
        if (_signature.Length > 0)
        {
            _claimRewardAction?.Invoke(_signature);
        }
    }

    /// <summary>The whole card claims or plays, except for the press that was meant for one more claim: that one leads to the button.</summary>
    private void PressCard()
    {
        if (_claimRewardsButton is not null)
        {
            Claim();
        }
        else if (_playButton is null)
        {
            World.Tweens.PunchScale(_note, 0.25f, 0.3f, swings: 1);
            InterfaceSound.Refuse();
        }
        else if (_canPlay)
        {
            _playAction?.Invoke();
        }
        else
        {
            Focus(canPlay: true);
            World.Tweens.PunchScale(_note, 0.1f, 0.2f, swings: 1);
        }
    }
}
