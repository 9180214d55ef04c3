using Client.Core.Assets;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Match.Calls;
using Client.Match.Presentation.Cameras;
using Client.Match.Sequence;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Core.Start;

/// <summary>Straight onto the pitch: one practice match after the other, for as long as the player wants.</summary>
public sealed class MatchAfterMatchFlow : SequenceFlow
{
    private const string PracticeBet = "$..bets[?(@.type == 'practice_match')].cta[0].sig";

    private readonly IMatchStateProvider _state;

    public MatchAfterMatchFlow(BaseClient client)
        : base(client)
    {
        _state = client.Controllers.Get<IMatchStateProvider>();
        AddNext(PlayMatches);
    }

    private async Task PlayMatches()
    {
        // The first one may be the match that was under way when the program ended.
        var isPlaying = _state.IsInState(MatchState.MatchStart);
        while (isPlaying || await PlayNext())
        {
            await TaskUtils.WaitUntil(() => _state.IsInState(MatchState.MatchCompleted), _client.Time, cancellation: _client.Lifetime);
            isPlaying = false;
            var question = await _client.Services.Get<IAssetService>().InstantiateAsset<GBPlayAgain>("PlayAgain");
            _client.Modules.Get<IUICameraModule>().SetOnUICamera(question.SceneObject);
            await question.WaitForClick();
        }
    }

    private async Task<bool> PlayNext()
    {
        var lobby = await _client.Modules.Get<IServerModule>().Send(new ServerRequest(new GetScenePayloadData("lobby")));
        var signature = lobby.Data.Records?.GetValueOrDefault("lobby")?.SelectToken(PracticeBet)?.ToString();
        if (signature is null
            || await _client.Modules.Get<IMatchSequenceModule>().CreateNewMatch(signature, isPractice: true) != StartMatchResult.Success)
        {
            return false;
        }

        await _client.Factories.Get<IFlowFactory>().Create<StartMatchFlow>(false).ExecuteAsync();
        return true;
    }
}
