using System.Numerics;
using Client.Core;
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
    private const float PostClearance = 0.4f;
    private const float ProjectionDepth = 0.8f;

    // A ball that hits the frame touches it from the front. Any nearer, and it would be in the goal.
    private const float FrameTargetDepth = -0.25f;

    private static readonly float[] HighTargets = [1.5f, 1.75f, 2f];

    // How far shots at one tile spread, in parts of that tile's distance from the middle.
    private static readonly float[] Spread = [0.85f, 1.025f, 1.2f, 1.375f, 1.55f];

    private readonly GoalTargetParent _goalTargets = new();
    private readonly GoalTargetParent _crossbarTargets = new();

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
        Box("bar", Layers.GateDeflect, new(Depth / 2f, Height + (Thickness / 2f), 0f), new(Depth, Thickness, 2f * (Half + Thickness)));
        Box("projection", Layers.GateProjection, new(ProjectionDepth, Height / 2f, 0f), new(PostRadius, Height, 2f * (Half + Thickness)));
        HangNet();
        foreach (var side in new[] { -1f, 1f })
        {
            var across = side * (Half + PostRadius + (Thickness / 2f));
            Box("post", Layers.GateDeflect, new(Depth / 2f, Height / 2f, across), new(Depth, Height, Thickness));
        }

        PlaceTargets();
        SubscribeToEvent<GetGoalTargetEvent>(e => Answer(e, _goalTargets));
        SubscribeToEvent<GetCrossbarTargetEvent>(e => Answer(e, _crossbarTargets));
    }

    private void Answer(GetShotTargetEvent request, GoalTargetParent targets)
    {
        if (request.Team == Team)
        {
            request.Result = targets.Draw(request.Tile, request.Layer, World.Random);
        }
    }

    private void PlaceTargets()
    {
        const float Widest = PitchLayout.GoalHalfWidth - PostClearance;
        foreach (var tile in FieldData.GateTilesOf(Team))
        {
            var across = PitchLayout.TileCentre(tile.X, tile.Y).Z;
            _crossbarTargets.BottomTargets.Add(Target(FrameTargetDepth, LowTarget, MathF.CopySign(PitchLayout.GoalHalfWidth, across)));
            foreach (var part in Spread)
            {
                var aim = Math.Clamp(across * part, -Widest, Widest);
                _crossbarTargets.TopTargets.Add(Target(FrameTargetDepth, PitchLayout.GoalHeight, aim));
                _goalTargets.BottomTargets.Add(Target(0f, LowTarget, aim));
                _goalTargets.TopTargets.AddRange(HighTargets.Select(height => Target(0f, height, aim)));
            }

            ShotTarget Target(float depth, float height, float aside) => new(
                [tile], new(Transform.Position + new Vector3(Outwards * depth, height, aside), Quaternion.Identity, Vector3.One));
        }
    }

    /// <summary>It leans forward, so that a ball that strikes it drops.</summary>
    private void HangNet()
    {
        const float Slope = PitchLayout.GoalDepth - PitchLayout.GoalDepthAtTop;
        var lean = MathF.Atan2(Slope, PitchLayout.GoalHeight);
        var middle = new Vector3(PitchLayout.GoalDepth - (Slope / 2f), PitchLayout.GoalHeight / 2f, 0f);
        var behind = new Vector3(MathF.Cos(lean), MathF.Sin(lean), 0f) * (Thickness / 2f);
        var height = 2f * PitchLayout.GoalHeight;
        var net = Box("net", Layers.GateDeflect, middle + behind, new(Thickness, height, 2f * (PitchLayout.GoalHalfWidth + Thickness)));
        net.Transform.LocalRotation = Turn.Euler(0f, 0f, Outwards * float.RadiansToDegrees(lean));
    }

    private SceneObject Box(string name, string layer, Vector3 centre, Vector3 size)
    {
        var part = SceneObject.CreateChild(name);
        part.Layer = layer;
        part.Transform.LocalPosition = centre with { X = Outwards * centre.X };
        part.AddComponent<BoxCollider>().Size = size;
        return part;
    }
}
