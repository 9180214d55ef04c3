using Client.Core;
using Client.Features.Tutorial;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Setup;
using Client.Platform.Analytics;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens.Loading;

namespace Client.Match.Tutorial;

[RegisteredAs<ITutorialIdModule>]
public sealed class TutorialIdModule(BaseClient client) : BaseModule<TutorialIdData>(client), ITutorialIdModule
{
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchServerModule _server = null!;
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IMatchTutorialModule _matchTutorial = null!;
    [Neighbour] private readonly ITutorialModule _tutorial = null!;
    [Neighbour] private readonly ITutorialStateController _listeners = null!;

    private bool IsFirstMatch => _match.MatchesPlayedIncludingActive == 1;

    public bool HasTutorialToPlay(TagType tagType) => GetAssetName(tagType) is not null;

    public async Task<bool> ProcessCanceledTags()
    {
        if (!IsFirstMatch || _session.GetSegment(SegmentKey.Tutorial) != SegmentValue.GroupB)
        {
            return false;
        }

        await _server.SendEvent(_match.MatchId, new TutorialMatchFinished());
        return true;
    }

    public async Task ProcessTags(SourceId source, TagType tagType)
    {
        if (GetAssetName(tagType) is not { } asset)
        {
            return;
        }

        _listeners.OnTutorialStart();
        if (tagType == TagType.Match && IsFirstMatch)
        {
            await _loading.ShowLoading(new ShowLoadingScreenEvent(LoadingScreenType.Lobby, source.Id, "tutorial"));
            var tag = _moduleData.MatchTutorialTag;
            await _matchTutorial.StartTutorialFromJson(
                _moduleData.LoadedTutorials.GetValueOrDefault(tag)
                ?? (await _assetService.NeedAsset<MatchText>($"TutorialMocks/{tag}")).Text);
        }
        else
        {
            await _tutorial.StartTutorial(asset);
        }
    }

    private string? GetAssetName(TagType tagType)
    {
        var due = _moduleData.Configs.Find(config => config.MatchNumber == _match.MatchesPlayedIncludingActive);
        return tagType == TagType.Match ? due?.MatchAsset : due?.LobbyAsset;
    }
}
