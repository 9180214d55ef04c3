namespace Client.Features.Lobby.LineUp;

/// <summary>The whole team.</summary>
/// <param name="Formation">Where its cards stand.</param>
/// <param name="CardViewDatas">One for each place.</param>
/// <param name="PopulateSource">Completed when every card shows who plays there.</param>
/// <param name="StarsBalance">What the player has.</param>
/// <param name="GemsBalance">The same of gems.</param>
public sealed record PopulateLineUpEvent(
    GBLineUpFormation Formation,
    IReadOnlyList<BallerLineUpCardViewData> CardViewDatas,
    TaskCompletionSource PopulateSource,
    int StarsBalance,
    int GemsBalance);

/// <summary>The athletes on the cards may look different now.</summary>
public sealed record RefreshAthleteModelsEvent
{
    /// <summary>The answer: ends when they can be seen.</summary>
    public Task RefreshTask { get; set; } = Task.CompletedTask;
}

/// <summary>Something has changed about the athletes of the team, or about who could take their places.</summary>
/// <param name="BallersData">One for each place.</param>
/// <param name="StarsBalance">What it has left.</param>
/// <param name="GemsBalance">The same of gems.</param>
public sealed record RefreshAthletesDataEvent(IReadOnlyList<BallerLineUpCardViewData> BallersData, int StarsBalance, int GemsBalance);

/// <param name="Left">The place as it is.</param>
/// <param name="Right">Who is chosen until the player chooses.</param>
/// <param name="Available">All who could play there; empty where there is nothing to choose.</param>
/// <param name="CurrentInfoClicked">Shows all about the athlete who plays there, by the template.</param>
/// <param name="SelectedInfoClicked">The same for the chosen one.</param>
/// <param name="ShowInfoButtons">Whether there is a way to that.</param>
public sealed record ShowReplacePopupEvent(
    BallerLineUpCardViewData Left,
    LineUpSwapAthleteData Right,
    IReadOnlyList<LineUpSwapAthleteData> Available,
    Action<string>? CurrentInfoClicked,
    Action<string>? SelectedInfoClicked,
    bool ShowInfoButtons);

/// <summary>An athlete has been put into the team.</summary>
/// <param name="AssignedAthleteData">Where they play; none where they are seen alone.</param>
/// <param name="Source">Ends when it has been shown.</param>
public sealed record AthleteAssignedEvent(BallerLineUpCardViewData? AssignedAthleteData, TaskCompletionSource Source);

/// <summary>Two have changed places.</summary>
public sealed record AthletesSwappedEvent(
    BallerLineUpCardViewData FirstAthleteData,
    BallerLineUpCardViewData SecondAthleteData,
    TaskCompletionSource FirstSource,
    TaskCompletionSource SecondSource);
