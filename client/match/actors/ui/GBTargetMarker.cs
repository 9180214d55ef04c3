using System.Numerics;
using Client.Core;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Actors.Ui;

/// <summary>Points at an athlete or a spot, or from the edge of the picture to where it lies.</summary>
public sealed class GBTargetMarker : BaseSceneBehaviour<IMatchActorsUIModuleInternal>, IPitchMarker
{
    [ViewPart] private readonly RectTransform _athleteParent = null!;
    [ViewPart] private readonly RectTransform _staticParent = null!;
    [ViewPart] private readonly SceneObject _leftParent = null!;
    [ViewPart] private readonly SceneObject _rightParent = null!;
    [ViewPart] private readonly SceneObject _bottomParent = null!;
    [ViewPart] private readonly SceneObject _topParent = null!;

    private TargetType _targetType;
    private string? _athleteID;
    private Vector3 _staticTarget;
    private bool _showInFov;

    /// <summary>None as long as there is no target.</summary>
    private ScreenSide? _state;

    private enum TargetType
    {
        Athlete = 0,
        Position = 1,
    }

    private RectTransform Marker => _targetType == TargetType.Athlete ? _athleteParent : _staticParent;

    private Vector3 Target => _targetType == TargetType.Athlete ? _module.GetAthletePosition(_athleteID!) : _staticTarget;

    public void Follow()
    {
        if (_state is not null)
        {
            var point = _module.MatchCamera.ToScreen(Target);
            _state = World.Screen.SideOf(point);
            Marker.MoveOver(point);
            ShowAnchors();
        }
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetTargetEvent>(e =>
        {
            _athleteID = e.AthleteId;
            SetTarget(TargetType.Athlete, e.IsEnabled, e.ShowInFov);
        });
        SubscribeToEvent<SetStaticTargetEvent>(e =>
        {
            _staticTarget = e.Position;
            SetTarget(TargetType.Position, e.IsEnabled, e.ShowInFov);
        });
        ShowAnchors();
    }

    private void SetTarget(TargetType type, bool isEnabled, bool showInFov)
    {
        (_targetType, _showInFov) = (type, showInFov);
        _state = isEnabled ? ScreenSide.OnScreen : null;
        ShowAnchors();
        Follow();
    }

    private void ShowAnchors()
    {
        var isMarked = _state == ScreenSide.OnScreen && _showInFov;
        _athleteParent.SceneObject.SetActive(isMarked && _targetType == TargetType.Athlete);
        _staticParent.SceneObject.SetActive(isMarked && _targetType == TargetType.Position);
        _leftParent.SetActive(_state == ScreenSide.Left);
        _rightParent.SetActive(_state == ScreenSide.Right);
        _bottomParent.SetActive(_state == ScreenSide.Bottom);
        _topParent.SetActive(_state == ScreenSide.Top);
    }
}
