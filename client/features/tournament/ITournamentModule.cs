namespace Client.Features.Tournament;

/// <summary>The cup of the week: its table, the steps on the way up, and what brings points.</summary>
public interface ITournamentModule
{
    /// <summary>False when the server has no cup to show; then there is no screen.</summary>
    Task<bool> LoadScene();

    void CloseScene();
}

public interface ITournamentModuleInternal
{
    void OnBackButtonClicked();

    void OnTournamentsButtonClicked(TournamentViewType page);

    /// <summary>The cup is over: the next one takes its place.</summary>
    Task ShowNextCup();

    /// <summary>Plays a match for the chosen bet.</summary>
    void Play();

    /// <summary>The player's own flag, and for everybody else one that never changes.</summary>
    string GetFlag(LeaderboardEntry entry);
}
