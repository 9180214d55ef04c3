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

public interface IFadeModuleInternal
{
    /// <summary>The next picture will cover the screen.</summary>
    bool IsCoverComing { get; }
}

public sealed class FadeData : BaseDataRecord
{
    public const string FadeRoot = "FadeRoot";

    public override string GetJSONName() => "fadeModule";
}

/// <param name="IsCovered">Whether the old picture stays or goes.</param>
public sealed record FadeEvent(bool IsCovered);

[RegisteredAs<IFadeModule>]
public sealed class FadeModule(BaseClient client) : BaseModule<FadeData>(client), IFadeModule, IFadeModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public bool IsCoverComing { get; private set; }

    public async Task Cover()
    {
        IsCoverComing = true;
        await _client.SceneObject.World.Screen.KeepPicture();
        IsCoverComing = false;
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
