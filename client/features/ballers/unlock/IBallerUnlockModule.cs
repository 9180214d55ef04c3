namespace Client.Features.Ballers.Unlock;

/// <summary>Shows the steps that tokens have brought towards new athletes.</summary>
public interface IBallerUnlockModule
{
    /// <summary>Ends when the player has seen everything that is new, or at once when nothing is.</summary>
    Task ShowProgression();

    /// <summary>Whether an athlete is about to join.</summary>
    bool IsClaimQueued { get; }
}

public interface IBallerUnlockModuleInternal
{
    /// <summary>Lets the athletes join whose tokens are complete.</summary>
    Task ShowClaimBaller(string templateId);

    /// <summary>Shows an athlete in a frame.</summary>
    Task RequestAthleteByTemplateId(string templateId, int viewId);

    /// <summary>The player has seen how near the next athlete is.</summary>
    void OnProgressionClosed();
}
