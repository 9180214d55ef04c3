using Client.Core;
using Scene;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Actors.Ui;

/// <summary>Shows who gets the user's next pass: a sign overhead and a ring on the ground. It lights up once the ball is on its way.</summary>
public sealed class GBPassMarker : BaseSceneBehaviour<IMatchActorsUIModuleInternal>, IPitchMarker
{
    [ViewPart] private readonly Shape _sign = null!;
    [ViewPart] private readonly GroundMark _ring = null!;

    [ViewSetting] private readonly Color _aimColor = Color.Parse("#FFF6E2");
    [ViewSetting] private readonly Color _flightColor = Color.Parse("#3CF0C4");
    [ViewSetting] private readonly float _offset = 26f;

    public void Follow()
    {
        if (_module.GetPassTarget() is not { } target)
        {
            Show(isVisible: false);
            return;
        }

        var head = _module.MatchCamera.ToScreen(_module.GetAthletePosition(target.AthleteId, BodyPart.Head));

        // Who has left the picture has a sign at its edge instead.
        Show(World.Screen.SideOf(head) == ScreenSide.Inside);
        _sign.Rect.MoveOver(head, _offset);
        _ring.Transform.Position = _module.GetAthletePosition(target.AthleteId) with { Y = 0f };
        var color = target.IsOnItsWay ? _flightColor : _aimColor;
        (_sign.Fill, _ring.Color) = (new Paint(color), color);
    }

    protected override void ManagedAwake() => Show(isVisible: false);

    private void Show(bool isVisible)
    {
        _sign.SceneObject.SetActive(isVisible);
        _ring.SceneObject.SetActive(isVisible);
    }
}
