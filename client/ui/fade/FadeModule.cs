using Client.Core;
using Client.Core.Records;
using Client.Match.Presentation.Cameras;

namespace Client.Ui.Fade;

/// <summary>Covers the whole screen for a moment.</summary>
public interface IFadeModule
{
    Task Fade(float duration);
}

/// <summary>The view only listens.</summary>
public interface IFadeModuleInternal;

public sealed class FadeData : BaseDataRecord
{
    public const string FadeRoot = "FadeRoot";

    public override string GetJSONName() => "fadeModule";
}

public sealed record FadeEvent(float Duration);

[RegisteredAs<IFadeModule>]
public sealed class FadeModule(BaseClient client) : BaseModule<FadeData>(client), IFadeModule, IFadeModuleInternal
{
    private IUICameraModule _uiCamera = null!;

    public override void OnInit() => _uiCamera = _client.Modules.Get<IUICameraModule>();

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
