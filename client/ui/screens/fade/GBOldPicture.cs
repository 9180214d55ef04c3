using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Fade;

/// <summary>What the player saw last, until a line has brought the new screen.</summary>
public sealed class GBOldPicture : BaseSceneBehaviour<IFadeModuleInternal>
{
    [ViewPart] private readonly KeptPicture _picture = null!;
    [ViewPart] private readonly RectTransform _line = null!;

    /// <summary>Seconds from one side of the screen to the other.</summary>
    [ViewSetting] private readonly float _sweepDuration;
    private TweenSequence? _sweep;

    protected override void ManagedAwake()
    {
        // The line may still be on its way. It stops where the player sees it.
        SubscribeToEvent<CoverComingEvent>(_ => _sweep?.Kill());
        SubscribeToEvent<CoverEvent>(_ =>
        {
            _picture.Edge = null;
            _picture.SceneObject.SetActive(true);
            _line.SceneObject.SetActive(false);
        });
        SubscribeToEvent<RevealEvent>(_ => Reveal());
    }

    protected override void ManagedCleanup() => _sweep?.Kill();

    private void Reveal()
    {
        // The first picture of it is painted before the tween's first step.
        MoveLine(0f);
        _line.SceneObject.SetActive(true);
        _sweep = World.Tweens.Sequence()
            .Append(World.Tweens.Value(0f, 1f, _sweepDuration, MoveLine).With(Ease.InOutQuad))
            .Call(() =>
            {
                _picture.SceneObject.SetActive(false);
                _line.SceneObject.SetActive(false);
                _module.OnRevealed();
            })
            .InRealTime()
            .For(this);
    }

    /// <param name="progress">From 0, left of the screen, to 1, right of it.</param>
    private void MoveLine(float progress)
    {
        var size = World.Screen.Size / PowerfulCanvasScaler.Fit(World.Screen.Size);
        var reach = (size.X + (size.Y * Shape.Lean) + _line.Size.X) / 2f;
        var place = reach * ((2f * progress) - 1f);
        _picture.Edge = place;
        _line.AnchoredPosition = _line.AnchoredPosition with { X = place };
    }
}
