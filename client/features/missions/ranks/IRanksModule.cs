namespace Client.Features.Missions.Ranks;

/// <summary>The room of ranks: how far the player has come in this league, and what lies ahead.</summary>
public interface IRanksModule
{
    /// <summary>Builds the room, unseen, from what the server says now.</summary>
    /// <returns>Whether there is a new room.</returns>
    Task<bool> Load();

    /// <summary>The same from what the server said last.</summary>
    Task<bool> LoadFromLocalData();

    void SetRoomVisibility(bool isVisible);

    /// <summary>Whether the road shows what the ranks ahead bring.</summary>
    void SetRewardsVisibility(bool isVisible);

    /// <summary>Shows who can be won on the road.</summary>
    Task SetupAthletesInRewards();

    /// <summary>Says into which league the last match has led. It ends when the banner has gone.</summary>
    Task ShowLeagueUpBanner();

    /// <summary>Leads in the open room past all that its league brings. It ends when the player has seen it.</summary>
    Task ShowLeagueUp();

    /// <summary>The same, and then the room is left.</summary>
    Task ShowLeagueUpWithAutoExit();

    void Close();
}

public interface IRanksModuleInternal
{
    void OnLeagueUpBannerAnimationFinished();
}
