using Client.Core;
using Client.Core.Tools;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Actors.Ui;

/// <summary>Shows who gets the user's next pass: a sign overhead and a ring on the ground, lit up once the ball is on its way.</summary>
public sealed class GBPassMarker : BaseSceneBehaviour<IMatchActorsUIModuleInternal>, IPitchMarker
{
    private const float GrowthPerSecond = 12f;

    [ViewPart] private readonly Shape _sign = null!;
    [ViewPart] private readonly GroundMark _ring = null!;
    [ViewPart] private readonly GroundMark _cone = null!;

    [ViewSetting] private readonly Color _aimColor = Color.Parse("#FFF6E2");
    [ViewSetting] private readonly Color _flightColor = Color.Parse("#3CF0C4");
    [ViewSetting] private readonly float _offset = 26f;

    public void Follow()
    {
        ShowAim();
        if (_module.GetPassTarget() is not { } target)
        {
            Show(isVisible: false);
            return;
        }

        var head = _module.MatchCamera.ToScreen(_module.GetAthletePosition(target.AthleteId, BodyPart.Head));

        // Who has left the picture has a sign at its edge instead.
        Show(World.Screen.SideOf(head) == ScreenSide.OnScreen);
        _sign.Rect.MoveOver(head, _offset);
        _sign.Rect.KeepInPicture();
        _ring.Transform.Position = _module.GetAthletePosition(target.AthleteId) with { Y = 0f };
        var color = target.IsOnItsWay ? _flightColor : _aimColor;
        (_sign.Fill, _ring.Color) = (new Paint(color), color);
    }

    /// <inheritdoc cref="MarkerPlacement.IsBehind"/>
    public bool IsBehind(RectTransform cover) => _sign.SceneObject.IsActiveInHierarchy && _sign.Rect.IsBehind(cover);

    protected override void ManagedAwake() => Show(isVisible: false);

    /// <summary>How far the ball would go, and into which direction, grows before the key is let go.</summary>
    private void ShowAim()
    {
        var aim = _module.GetPassAim();
        _cone.SceneObject.SetActive(aim is not null);
        if (aim is { } pass)
        {
            _cone.Transform.Position = pass.From with { Y = 0f };
            _cone.Transform.Rotation = Turn.Towards(pass.Direction.ConvertVec2ToXZ());
            _cone.Radius += (pass.Reach - _cone.Radius) * Math.Min(GrowthPerSecond * World.Time.DeltaTime, 1f);
        }
        else
        {
            _cone.Radius = 0f;
        }
    }

    private void Show(bool isVisible)
    {
        _sign.SceneObject.SetActive(isVisible);
        _ring.SceneObject.SetActive(isVisible);
    }
}
