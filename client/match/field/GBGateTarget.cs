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
    private const float HighTarget = 1.5f;
    private const float HighestTarget = 2f;
    private const float PostClearance = 0.4f;

    // How far a shot at one tile spreads, in parts of that tile's distance from the middle.
    private const float MiddleMost = 0.85f;
    private const float OuterMost = 1.55f;
    private const float TargetDepth = 0.8f;

    // A ball that hits the frame touches it from the front. Any nearer, and it would be in the goal.
    private const float FrameTargetDepth = -0.25f;

    // Of its own and the same in every match: a match can be played again from its seed.
    private readonly Random _chance = new(1);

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
        Box("projection", Layers.GateProjection, new(TargetDepth, Height / 2f, 0f), new(PostRadius, Height, 2f * (Half + Thickness)));
        HangNet();
        foreach (var side in new[] { -1f, 1f })
        {
            var across = side * (Half + PostRadius + (Thickness / 2f));
            Box("post", Layers.GateDeflect, new(Depth / 2f, Height / 2f, across), new(Depth, Height, Thickness));
        }

        SubscribeToEvent<GetGoalTargetEvent>(e => Answer(e, isCrossbar: false));
        SubscribeToEvent<GetCrossbarTargetEvent>(e => Answer(e, isCrossbar: true));
    }

    private void Answer(GetShotTargetEvent request, bool isCrossbar)
    {
        if (request.Team != Team)
        {
            return;
        }

        // Away from the middle, to the side where the tile lies. A shot at a tile beside the goal still aims into it.
        var across = PitchLayout.TileCentre(request.Tile.X, request.Tile.Y).Z;
        var widest = PitchLayout.GoalHalfWidth - PostClearance;
        var aim = Math.Clamp(across * _chance.Between(MiddleMost, OuterMost), -widest, widest);
        var isHigh = request.Layer == ShotLayer.Aerial;
        var place = (isCrossbar, isHigh) switch
        {
            (true, true) => new Vector3(FrameTargetDepth, PitchLayout.GoalHeight, aim),
            (true, false) => new Vector3(FrameTargetDepth, LowTarget, MathF.CopySign(PitchLayout.GoalHalfWidth, across)),
            (false, true) => new Vector3(TargetDepth, _chance.Between(HighTarget, HighestTarget), aim),
            _ => new Vector3(TargetDepth, LowTarget, aim),
        };

        request.Result = new WorldPositionData(
            Transform.Position + (place with { X = Outwards * place.X }), Quaternion.Identity, Vector3.One);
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
