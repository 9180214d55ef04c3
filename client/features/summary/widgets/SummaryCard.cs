using Client.Core.Animation;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Objects;

namespace Client.Features.Summary.Widgets;

/// <summary>A card after a match. It comes as things stood before, and shows in its turn how the match has moved them.</summary>
public abstract class SummaryCard : FlexWidget
{
    private const float FillSeconds = 0.7f;
    private const float SecondsBetweenClicks = 0.05f;

    private bool _isHurried;
    private bool _isPressed;

    /// <summary>Ends when everything has been shown.</summary>
    public Task StartActivateAnimation() => this.Play(Activate());

    /// <summary>Numbers no longer take their time.</summary>
    public void Hurry() => _isHurried = _isPressed = true;

    protected abstract IEnumerator<Wait> Activate();

    /// <summary>Some time to read, also for those in a hurry, or until the next press.</summary>
    protected Wait LetRead(float seconds)
    {
        _isPressed = false;
        return this.WaitWhileWithTimeout(() => !_isPressed, seconds);
    }

    /// <summary>Lets a number run up, with a soft click for each step.</summary>
    protected IEnumerator<Wait> Count(float from, float to, Action<float> show, float duration = FillSeconds, Ease ease = Ease.Out)
    {
        if (from == to)
        {
            yield break;
        }

        var count = World.Tweens.Value(from, to, duration, show).With(ease).For(this);
        for (var seconds = 0f; count.IsRunning && !_isHurried; seconds += SecondsBetweenClicks)
        {
            InterfaceSound.Count(seconds / duration);
            yield return Wait.Seconds(SecondsBetweenClicks);
        }

        count.Complete();
    }
}

/// <typeparam name="TPayload">What the server says about the card's subject.</typeparam>
public abstract class SummaryCard<TPayload> : SummaryCard
{
    public sealed override void Populate(WidgetData data)
    {
        base.Populate(data);
        Show((TPayload)((TypedWidgetData<object>)data).MappedPayload!);
    }

    protected abstract void Show(TPayload payload);
}

/// <summary>Knows the view of each card.</summary>
internal sealed class SummaryCardMapper : IFlexWidgetObjectMapper
{
    private static readonly Dictionary<Type, string> Views = new()
    {
        [typeof(LeagueProgressionPayload)] = "rank_widget",
        [typeof(SkillzPackPayloadData)] = "skillz_widget",
        [typeof(DrillzPayloadData)] = "drillz_widget",
        [typeof(QuestsPayloadData)] = "quests_widget",
        [typeof(TournamentProgression)] = "tournament_widget",
        [typeof(SkillShardsPayloadData)] = "skillz_shards_widget",
        [typeof(UpgradesReadyPayloadData)] = "upgrades_ready_widget",
    };

    public bool CanMap(Type widgetType) => Views.ContainsKey(widgetType);

    public WidgetData Map<T>(T data) => new TypedWidgetData<object> { Asset = Views[data!.GetType()], MappedPayload = data };
}
