using Client.Core;
using Client.Match.Sequence;
using Client.Ui.Screens.Loading;

namespace Client.Start;

/// <summary>Puts the player back on the pitch, with the score as the server knows it, and says once more against whom.</summary>
public sealed class RecoverMatchFlow : IntoMatchFlow
{
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;

    public RecoverMatchFlow(BaseClient client)
        : base(client)
    {
        AddFallback(new TerminateMatchFlow(client));
        AddNext(_versus.Initialize);
        AddNext(() => _versus.ShowMatchmakingLoadingScreen(withSounds: true));

        // The match is set up while the loading screen goes.
        AddNext(() => _loading.HideLoading().Forget());
        AddFarewell();
        AddNext(_match.RecoverMatch);
        AddStart(allowTutorial: true);
    }
}
