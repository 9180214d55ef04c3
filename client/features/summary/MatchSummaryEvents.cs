using Client.Features.Summary.Widgets;
using Client.Ui.Widgets;

namespace Client.Features.Summary;

public sealed record SetMatchSummaryVisibilityEvent(bool Visible);

public sealed record SetBackButtonVisibility(bool IsVisible);

public sealed record ShowMatchResultEvent(int HomeScore, int AwayScore, string HomeFlag, string AwayFlag);

/// <summary>The screen writes its places into it.</summary>
public sealed class RequestFlexPlaceholdersEvent
{
    public IFlexPlaceholder? RankProgressionWidgetHolder { get; set; }

    public IFlexPlaceholder? SkillzWidgetHolder { get; set; }

    public IFlexPlaceholder? DrillzWidgetHolder { get; set; }

    /// <summary>There the cup stands.</summary>
    public IFlexPlaceholder? QuestsWidgetHolder { get; set; }
}

/// <param name="OnAnimationFinished">Called once, when the screen has come in.</param>
public sealed record SetAnimationFinishedCallbackEvent(Action OnAnimationFinished);

/// <summary>The screen comes in.</summary>
/// <param name="ResortDelay">So many seconds later the next match is offered, whatever else still goes on.</param>
public sealed record ShowMatchSummaryEvent(float ResortDelay);

public sealed record ShowPlayAgainButtonEvent;

/// <summary>Everything has been told, or a prize has been taken: keys go on to what waits next.</summary>
/// <param name="First">The widget that has its turn before the others.</param>
/// <param name="IsRefused">The server has refused the prize, so the focus does not go there again.</param>
public sealed record FocusWayOnEvent(ClaimWidget? First = null, bool IsRefused = false);
