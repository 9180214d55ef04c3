using System.Numerics;
using Scene.Animation;

namespace Client.Match.Presentation.Cameras.Views;

/// <summary>An action's view at work: there, a while, and back.</summary>
/// <param name="view">What to do.</param>
/// <param name="start">Where the action begins.</param>
/// <param name="end">Where it leads.</param>
internal sealed class ActionViewMotion(ActionViewData view, Vector3 start, Vector3 end)
{
    private float _seconds;
    private float _reached = 1f;

    public bool IsOver => _seconds >= ReturnAt + view.CancelTransitionDuration;

    public float Zoom => view.ZoomValue * Strength(view.PositionEaseCurve);

    public Vector3 Rotation => view.EndRotationEuler * Strength(view.RotationEaseCurve);

    private float ReturnAt => view.TransitionTime + view.CancelDelay;

    public void Advance(float seconds) => _seconds += seconds;

    /// <summary>Returns at once, from wherever the camera has got to.</summary>
    public void Cancel()
    {
        if (_seconds < ReturnAt)
        {
            _reached = Math.Min(_seconds / view.TransitionTime, 1f);
            _seconds = ReturnAt;
        }
    }

    /// <param name="followed">What the camera would look at without the view.</param>
    public Vector3 LookAt(Vector3 followed)
    {
        var origin = view.FollowOrigin ? followed : start;
        var place = view.SelectedPositioningMethod switch
        {
            TileCenteringMethod.UseOriginPosition => origin,
            TileCenteringMethod.WeightedBasedOnMatrix when !view.IgnoreOrigin => (origin + end) / 2f,
            _ => end,
        };
        place += new Vector3(view.EndPositionOffset.X, 0f, view.EndPositionOffset.Y);
        return Vector3.Lerp(followed, place, Strength(view.PositionEaseCurve));
    }

    public float FieldOfView(float usual) => view.ChangeFOV ? float.Lerp(usual, view.EndFOV, Strength(view.FOVAnimationCurve)) : usual;

    private float Strength(Curve ease)
    {
        var back = _seconds - ReturnAt;
        return back < 0f ? ease.Evaluate(_seconds / view.TransitionTime)
            : IsOver ? 0f
            : ease.Evaluate(_reached) * (1f - view.CancelRotationEase.Evaluate(back / view.CancelTransitionDuration));
    }
}
