using Client.Core;
using Client.Match.Presentation.Cameras;

namespace Client.Ui.Screens.Fade;

[RegisteredAs<IFadeModule>]
public sealed class FadeModule(BaseClient client) : BaseModule<FadeData>(client), IFadeModule, IFadeModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public async Task Cover()
    {
        Broadcaster.Broadcast(new CoverComingEvent());
        await _client.SceneObject.World.Screen.KeepPicture();
        Broadcaster.Broadcast(new PictureEvent(IsCovered: true));
    }

    public void Reveal() => Broadcaster.Broadcast(new PictureEvent(IsCovered: false));

    public Task Fade(float duration)
    {
        Broadcaster.Broadcast(new FadeEvent(duration));
        return Task.Delay(TimeSpan.FromSeconds(duration), _client.Time);
    }

    protected override async Task OnGameLoadedAndInitialised()
    {
        var view = await _assetService.InstantiateAsset<GBFadeModule>(FadeData.FadeRoot);
        _uiCamera.SetOnUICamera(view.SceneObject);
        view.Initialize(this);
    }
}
