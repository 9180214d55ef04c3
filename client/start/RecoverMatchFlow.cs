using Client.Core;
using Client.Core.Flows;
using Client.Match.Input;
using Client.Match.Sequence;
using Client.Ui.Loading;

namespace Client.Start;

/// <summary>Puts the player back on the pitch, with the score as the server knows it.</summary>
public sealed class RecoverMatchFlow : SequenceFlow
{
    public RecoverMatchFlow(BaseClient client)
        : base(client)
    {
        var match = client.Modules.Get<IMatchSequenceModule>();
        var player = client.Modules.Get<IPlayerActionModule>();
        AddFallback(new TerminateMatchFlow(client));
        AddNext(match.RecoverMatch);
        AddNext(client.Modules.Get<ILoadingScreenModule>().HideLoading);
        AddNext(() => match.StartMatch(allowTutorial: true));
        AddNext(() => player.SetInputAllowed(true));
        AddNext(() => player.SetMoveAllowed(true));
    }
}
