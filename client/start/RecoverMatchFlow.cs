using Client.Core;
using Client.Core.Flows;
using Client.Features.Versus;
using Client.Match.Input;
using Client.Match.Sequence;
using Client.Ui.Loading;

namespace Client.Start;

/// <summary>Puts the player back on the pitch, with the score as the server knows it, and says once more against whom.</summary>
public sealed class RecoverMatchFlow : SequenceFlow
{
    public RecoverMatchFlow(BaseClient client)
        : base(client)
    {
        var match = client.Modules.Get<IMatchSequenceModule>();
        var player = client.Modules.Get<IPlayerActionModule>();
        var versus = client.Modules.Get<ITeamVsTeamModule>();
        AddFallback(new TerminateMatchFlow(client));
        AddNext(versus.Initialize);
        AddNext(() => versus.ShowMatchmakingLoadingScreen(withSounds: true));
        AddNext(match.RecoverMatch);
        AddNext(client.Modules.Get<ILoadingScreenModule>().HideLoading);
        AddNext(() => versus.ShowOpponentFoundAnimation(withSounds: true));
        AddNext(() => versus.ShowTeamVsTeamScreen(actionAtTransition: null, string.Empty, string.Empty));
        AddNext(versus.AllowHide);
        AddNext(versus.WaitForTransitionHidden);
        AddNext(() => match.StartMatch(allowTutorial: true));
        AddNext(() => player.SetInputAllowed(true));
        AddNext(() => player.SetMoveAllowed(true));
    }
}
