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

    private string? _athleteId;
    private Vector3? _staticTarget;
    private bool _showInFov;

    public void Follow()
    {
        if ((_athleteId is null ? _staticTarget : _module.GetAthletePosition(_athleteId, BodyPart.Head)) is not { } target)
        {
            return;
        }

        var point = _module.MatchCamera.ToScreen(target);
        var side = World.Screen.SideOf(point);
        Show(side);
        if (side == ScreenSide.Inside && _showInFov)
        {
            (_athleteId is null ? _staticParent : _athleteParent).MoveOver(point);
        }
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetTargetEvent>(e => SetTarget(e.AthleteId, place: null, e.ShowInFov));
        SubscribeToEvent<SetStaticTargetEvent>(e => SetTarget(athleteId: null, e.Position, e.ShowInFov));
        Show(side: null);
    }

    private void SetTarget(string? athleteId, Vector3? place, bool showInFov)
    {
        (_athleteId, _staticTarget, _showInFov) = (athleteId, place, showInFov);
        Show(side: null);
        Follow();
    }

    /// <summary>Without a side there is no target.</summary>
    private void Show(ScreenSide? side)
    {
        var isMarked = side == ScreenSide.Inside && _showInFov;
        _athleteParent.SceneObject.SetActive(isMarked && _athleteId is not null);
        _staticParent.SceneObject.SetActive(isMarked && _athleteId is null);
        _leftParent.SetActive(side == ScreenSide.Left);
        _rightParent.SetActive(side == ScreenSide.Right);
        _bottomParent.SetActive(side == ScreenSide.Bottom);
        _topParent.SetActive(side == ScreenSide.Top);
    }
}
