using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Physics;
using Scene.Rendering;

namespace Client.Match.Field;

/// <summary>A goal: what the ball can hit there, and where shots aim.</summary>
public sealed class GBGateTarget : BaseSceneBehaviour<IFieldModuleInternal>
{
    // A fast ball moves half a unit in a step: whatever it must not fly through is thicker than that.
    private const float Thickness = 1f;
    private const float PostRadius = 0.1f;
    private const float LowTarget = 0.3f;
    private const float HighTarget = 1.9f;
    private const float TargetDepth = 0.8f;

    // A ball that hits the frame touches it from the front. Any nearer, and it would be in the goal.
    private const float FrameTargetDepth = -0.25f;

    public TeamSide Team { get; set; }

    /// <summary>Away from the pitch.</summary>
    private float Outwards => Team == TeamSide.Home ? -1f : 1f;

    protected override void ManagedAwake()
    {
        Transform.LocalPosition = new Vector3(Outwards * PitchLayout.HalfLength, 0f, 0f);
        const float Depth = PitchLayout.GoalDepth;
        const float Half = PitchLayout.GoalHalfWidth;
        const float Height = PitchLayout.GoalHeight;

        Box("mouth", Layers.Gate, new(Depth / 2f, Height / 2f, 0f), new(Depth, Height, 2f * Half));
        Box("projection", Layers.GateProjection, new(TargetDepth + 0.5f, Height / 2f, 0f), new(1f, Height, 2f * Half));
        Box("bar", Layers.GateDeflect, new(Depth / 2f, Height + (Thickness / 2f), 0f), new(Depth, Thickness, 2f * (Half + Thickness)));
        Box("net", Layers.GateDeflect, new(Depth + (Thickness / 2f), Height / 2f, 0f), new(Thickness, Height, 2f * (Half + Thickness)));
        foreach (var side in new[] { -1f, 1f })
        {
            var across = side * (Half + PostRadius + (Thickness / 2f));
            Box("post", Layers.GateDeflect, new(Depth / 2f, Height / 2f, across), new(Depth, Height, Thickness));
        }

        SubscribeToEvent<GetGoalTargetEvent>(Answer);
    }

    private void Answer(GetGoalTargetEvent request)
    {
        if (request.Team != Team)
        {
            return;
        }

        var isHigh = request.Layer == ShotLayer.Aerial;
        var across = PitchLayout.TileCentre(request.Tile.X, request.Tile.Y).Z;
        Vector3 place;
        if (!request.IsCrossbar)
        {
            // A shot at a tile beside the goal still aims into it.
            var widest = PitchLayout.GoalHalfWidth - 0.4f;
            place = new Vector3(TargetDepth, isHigh ? HighTarget : LowTarget, Math.Clamp(across, -widest, widest));
        }
        else
        {
            place = isHigh
                ? new Vector3(FrameTargetDepth, PitchLayout.GoalHeight, Math.Clamp(across, -PitchLayout.GoalHalfWidth, PitchLayout.GoalHalfWidth))
                : new Vector3(FrameTargetDepth, LowTarget, MathF.CopySign(PitchLayout.GoalHalfWidth, across));
        }

        request.Result = new WorldPositionData(
            Transform.Position + (place with { X = Outwards * place.X }), Quaternion.Identity, Vector3.One);
    }

    private void Box(string name, string layer, Vector3 centre, Vector3 size)
    {
        var part = SceneObject.CreateChild(name);
        part.Layer = layer;
        part.Transform.LocalPosition = centre with { X = Outwards * centre.X };
        part.AddComponent<BoxCollider>().Size = size;
    }
}
