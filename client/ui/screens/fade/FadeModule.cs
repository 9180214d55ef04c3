using Client.Core;
using Client.Core.Tools;
using Client.Match.Presentation.Cameras;
using Client.Ui.Screens.Locks;
using Scene.Objects;

namespace Client.Ui.Screens.Fade;

[RegisteredAs<IFadeModule>]
public sealed class FadeModule(BaseClient client) : BaseModule<FadeData>(client), IFadeModule, IFadeModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;
    private GBOldPicture? _oldPicture;
    private IDisposable? _input;
    private Task? _covering;
    private int _coverCount;
    private int _lastCover;

    public async Task<IDisposable> Cover()
    {
        _coverCount++;
        _lastCover++;
        _input ??= _inputLock.Take();

        // On an old picture lie only signs of waiting. It stays as it is.
        await (_covering ??= KeepPicture());
        return new Taken(() =>
        {
            if (--_coverCount == 0)
            {
                Reveal().Forget();
            }
        });
    }

    public Task WaitForReveal() => TaskUtils.WaitUntil(() => _input is null, _client.Time, delayMilliseconds: 1);

    public void OnRevealed()
    {
        _input?.Dispose();
        _input = null;
    }

    public Task Fade(float duration)
    {
        Broadcaster.Broadcast(new FadeEvent(duration));
        return Task.Delay(TimeSpan.FromSeconds(duration), _client.Time);
    }

    protected override async Task OnGameLoadedAndInitialised()
    {
        await _uiCamera.CreateScreen<GBFadeModule>(FadeData.FadeRoot, this);
        _oldPicture = await _uiCamera.CreateScreen<GBOldPicture>(FadeData.OldPicture, this);
        if (_coverCount > 0)
        {
            // The first loading screen has covered the game before there was a view to keep its picture.
            await (_covering = KeepPicture());
        }
    }

    private async Task KeepPicture()
    {
        Broadcaster.Broadcast(new CoverComingEvent());
        await _client.SceneObject.World.Screen.KeepPicture();
        Broadcaster.Broadcast(new CoverEvent());
    }

    private async Task Reveal()
    {
        // One more picture behind the old one: in it, the athletes on the new screen are painted.
        var cover = _lastCover;
        await _client.SceneObject.World.Screen.KeepPicture();
        if (cover != _lastCover)
        {
            // The next one brings its own line, also when it has come and gone meanwhile: of two lines, the first would free the player.
            return;
        }

        _covering = null;
        if (_oldPicture.IsAlive())
        {
            Broadcaster.Broadcast(new RevealEvent());
        }
        else
        {
            // While the game starts, its name lies over everything.
            OnRevealed();
        }
    }
}
