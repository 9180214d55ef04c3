using Client.Platform.Analytics;
using Scene.Objects;

namespace Client.Features.Season.Tournament;

/// <summary>Where the way out of the cup leads.</summary>
public enum TournamentSequenceCloseFlows
{
    ToMatchSummaryScreen = 0,
    ToLobby = 1,
}

/// <summary>The cup of the week: its table, the steps on the way up, and what brings points.</summary>
public interface ITournamentModule
{
    /// <summary>Asks the server about the cup. False when it has none to show.</summary>
    Task<bool> HandleTournamentSceneData();

    /// <summary>Shows the cup as the server has last described it.</summary>
    Task LoadScene();

    void CloseScene();

    /// <summary>Says where the way out leads from now on.</summary>
    void SetCloseFlow(TournamentSequenceCloseFlows closeFlow);
}

public interface ITournamentModuleInternal
{
    IAnalyticsService AnalyticsService { get; }

    /// <summary>Whether the player's points count already.</summary>
    bool IsEligible { get; }

    void OnBackButtonClicked();

    TournamentModeData? GetModeData(TournamentModesEnum modeEnumName);

    Task InstantiateScreenBackground(SceneObject parent, TournamentModesEnum mode);

    Task InstantiateScreenIcon(SceneObject parent, TournamentModesEnum mode);

    void OnTournamentsButtonClicked(TournamentViewType viewType);

    /// <summary>Awaited before each row, so that no step does too much.</summary>
    Task TakeTurn();
}
