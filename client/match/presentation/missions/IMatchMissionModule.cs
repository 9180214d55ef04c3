namespace Client.Match.Presentation.Missions;

/// <summary>Shows in a lesson what is to be done, where, and what went wrong. The lesson itself decides when something is done.</summary>
public interface IMatchMissionModule
{
    Task Setup();

    /// <summary>Ends when its card has been shown. There is at most one mission of a type.</summary>
    Task StartMission(MatchMissionData missionData);

    /// <summary>So many steps more have been done. With the last one the pitch does not show any more where.</summary>
    void UpdateMission(MatchMissionType missionType, int step);

    /// <summary>Ends when every card has shown that its mission is done. They stay until they are cleared.</summary>
    Task CompleteAll();

    /// <summary>Clears the prompt after so many seconds, unless it was cleared before.</summary>
    Task Clear(float delay);

    /// <summary>Ends when all cards have gone.</summary>
    Task Clear(bool immediate);

    void Destroy();

    /// <summary>Ends when the prompt has been shown and has gone again.</summary>
    Task ShowFailurePrompt(MatchMissionType failedMission);
}

/// <summary>The view only listens.</summary>
public interface IMatchMissionModuleInternal;
