using Client.Core;
using Client.Core.Records;
using Client.Match.Presentation.Cameras;

namespace Client.Ui.Fade;

/// <summary>Changes what is on the screen: the old picture stays, and then a line crosses it that brings the new one.</summary>
public interface IFadeModule
{
    /// <summary>Covers the screen with its own picture. Once this has ended, everything behind it may change.</summary>
    Task Cover();

    /// <summary>Shows what is there now. On a screen that is not covered nothing happens.</summary>
    void Reveal();
}

/// <summary>The view only listens.</summary>
public interface IFadeModuleInternal;

public sealed class FadeData : BaseDataRecord
{
    public const string FadeRoot = "FadeRoot";

    public override string GetJSONName() => "fadeModule";
}

/// <summary>The next picture covers the screen. Nothing on it can be pressed from now on.</summary>
public sealed record CoverComingEvent;

/// <param name="IsCovered">Whether the old picture stays or goes.</param>
public sealed record FadeEvent(bool IsCovered);

[RegisteredAs<IFadeModule>]
public sealed class FadeModule(BaseClient client) : BaseModule<FadeData>(client), IFadeModule, IFadeModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public async Task Cover()
    {
        Broadcaster.Broadcast(new CoverComingEvent());
        await _client.SceneObject.World.Screen.KeepPicture();
        Broadcaster.Broadcast(new FadeEvent(IsCovered: true));
    }

    public void Reveal()
    {
        _client.Settings.Host.SignalScreen();
        Broadcaster.Broadcast(new FadeEvent(IsCovered: false));
    }

    protected override async Task OnGameLoadedAndInitialised()
    {
        var view = await _assetService.InstantiateAsset<GBFadeModule>(FadeData.FadeRoot);
        _uiCamera.SetOnUICamera(view.SceneObject);
        view.Initialize(this);
    }
}
