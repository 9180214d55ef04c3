using Client.Ui.Screens;

namespace Client.Features.Rewards;

/// <summary>Presents who or what is new, in front of everything. The rooms behind it are there again before it begins to fade.</summary>
public abstract class GBClaimScreen : GBScreen<IRewardsModuleInternal>
{
    private bool _isOver;

    protected void CloseView()
    {
        if (!IsClosing)
        {
            EndClaim();
            Close();
        }
    }

    protected override void ManagedCleanup() => EndClaim();

    /// <summary>Runs once, whether the player closes the screen or it is destroyed.</summary>
    private void EndClaim()
    {
        if (!_isOver)
        {
            _isOver = true;
            _module.CloseClaimBaller();
        }
    }
}
