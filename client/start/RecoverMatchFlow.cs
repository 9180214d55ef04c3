using Client.Core;
using Client.Features.Lobby;
using Client.Match.Sequence;

namespace Client.Start;

/// <summary>Puts the player back on the pitch, with the score as the server knows it, and says once more against whom.</summary>
public sealed class RecoverMatchFlow : IntoMatchFlow
{
    public RecoverMatchFlow(BaseClient client)
        : base(client)
    {
        AddFallback(new Fallback(client));
        AddNext(() => _versus.Initialize("Back to your match"));
        AddNext(() => _versus.ShowMatchmakingLoadingScreen(withSounds: true));
        AddFarewell();
        AddNext(_sequence.RecoverMatch);
        AddStart(allowTutorial: true);
    }

    /// <summary>The server keeps the match, which may go better at the next start.</summary>
    public sealed class Fallback : LobbyAfterMatchFlow
    {
        [Neighbour] private readonly IMatchSequenceModule _matches = null!;

        public Fallback(BaseClient client)
            : base(client)
        {
            AddNext(_lobby.GetLobbyScene);

            // Its clock and its buttons would lie over the lobby.
            AddNext(_matches.TerminateMatch);
            AddLobby(offersMore: false);
        }
    }
}
