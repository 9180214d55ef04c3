using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Match.Calls;

namespace Client.Match.Sequence;

/// <summary>Runs the life of one match, from the server's call to the summary.</summary>
public interface IMatchSequenceModule
{
    Task<StartMatchResult> CreateNewMatch(string signature, bool isPractice);

    /// <summary>Puts everything on the pitch for a match that the server has created.</summary>
    Task SetupMatch();

    /// <summary>The same for a match that was under way when the program ended.</summary>
    Task RecoverMatch();

    Task StartMatch(bool allowTutorial);

    /// <summary>The ball has left the pitch. Who goes on depends on the engine alone, not on what is said here.</summary>
    void HandleOut(TeamSide lastSide, Vector2Int outTile);

    /// <summary>The player gives up.</summary>
    Task TerminateMatch();
}

/// <summary>Told when the ball is in a goal.</summary>
public interface IGoalHandler
{
    /// <param name="scoredAthlete">Who had the ball last.</param>
    Task HandleGoal(AthleteModel scoredAthlete);
}

/// <summary>The whistle only listens.</summary>
public interface IMatchSequenceModuleInternal;
