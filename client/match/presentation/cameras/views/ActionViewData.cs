using System.Numerics;
using Client.Core.Json;
using Client.Core.Tools;
using Newtonsoft.Json;
using Scene.Animation;

namespace Client.Match.Presentation.Cameras.Views;

/// <summary>What the camera looks at during an action.</summary>
public enum TileCenteringMethod
{
    /// <summary>The middle between where the action begins and where it leads.</summary>
    WeightedBasedOnMatrix = 0,
    UseOriginPosition = 1,
    UseSpecificTilePosition = 2,
}

/// <summary>A view for an action: a way there, a stay and a way back.</summary>
public sealed class ActionViewData
{
    /// <summary>Without it, the camera goes on as ever.</summary>
    public bool UseThisData { get; init; }

    /// <summary>Whether the beginning of the action moves with the ball.</summary>
    public bool FollowOrigin { get; init; }

    /// <summary>To the right and up the pitch.</summary>
    [JsonConverter(typeof(Vec2Conv))]
    public Vector2 EndPositionOffset { get; init; }

    /// <summary>How much further away the camera stands.</summary>
    public float ZoomValue { get; init; }

    public Curve PositionEaseCurve { get; init; } = Curve.Linear(0f, 1f);

    /// <summary>Added to the camera's own, in degrees.</summary>
    public Vector3 EndRotationEuler { get; init; }

    public Curve RotationEaseCurve { get; init; } = Curve.Linear(0f, 1f);

    public TileCenteringMethod SelectedPositioningMethod { get; init; }

    public Vector2Int SpecificTilePosition { get; init; }

    /// <summary>Look only at where the action leads.</summary>
    public bool IgnoreOrigin { get; init; }

    public bool ChangeFOV { get; init; }

    /// <summary>In degrees, from 0.01 to 179.</summary>
    public float EndFOV { get; init => field = Math.Clamp(value, 0.01f, 179f); } = 60f;

    public Curve FOVAnimationCurve { get; init; } = Curve.Linear(0f, 1f);

    /// <summary>Seconds until the camera has got there, at least 0.01.</summary>
    public float TransitionTime { get; init => field = Math.Max(value, 0.01f); } = 1f;

    /// <summary>Seconds until it is back.</summary>
    public float CancelTransitionDuration { get; init; } = 1f;

    public Curve CancelRotationEase { get; init; } = Curve.Linear(0f, 1f);

    /// <summary>Seconds that it stays.</summary>
    public float CancelDelay { get; init; }
}

/// <param name="Label">The action's id.</param>
/// <param name="Aliases">Other names of it, in small letters.</param>
/// <param name="ActionViewData">Its view.</param>
public sealed record LabelToActionViewData(string Label, IReadOnlyList<string>? Aliases, ActionViewData ActionViewData);
