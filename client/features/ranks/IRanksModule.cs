using Client.Features.Leagues;

namespace Client.Features.Ranks;

/// <summary>The room of ranks: how far the player has come in this league, and what lies ahead.</summary>
public interface IRanksModule
{
    /// <returns>Whether there is a room to be seen.</returns>
    Task<bool> Load();

    /// <summary>The same from what the server said last.</summary>
    Task LoadFromLocalData();

    void SetRoomVisibility(bool isVisible);

    /// <summary>Whether the road shows what the ranks ahead bring.</summary>
    void SetRewardsVisibility(bool isVisible);

    /// <summary>Leads in the open room past all that the player's league brings. It ends when the player has seen it.</summary>
    Task ShowLeagueUp();

    /// <summary>Says into which league the last match has led. It ends when the banner has gone.</summary>
    Task ShowLeagueUpBanner();

    void Close();
}

public interface IRanksModuleInternal
{
    LeaguesData Leagues { get; }

    DefaultPayTable PayTable { get; }

    /// <summary>Whether the player has met matches in which only a win counts.</summary>
    bool CanPlayHard { get; }

    /// <summary>Whether the next match is one that brings no points.</summary>
    bool IsPracticeNext { get; }

    /// <summary>The player has seen what the new league will bring.</summary>
    void OnLeagueUpSeen();

    void Play();

    /// <summary>Shows in an example what a new league brings, and then the player's own road again.</summary>
    Task ShowLeagueUpWithAutoExit();
}
