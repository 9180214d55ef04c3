using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Scene.Rendering;
using Sixaside.Drawing;
using Sixaside.Graphics;
using Color = Scene.Color;

namespace Sixaside.Effects;

/// <summary>Draws particles. Where each is follows from its effect's seed and age; only the places of birth are kept.</summary>
internal sealed class ParticlePainter
{
    private static readonly string[] Shapes = ["dot", "confetti", "dust", "star", "ring", "spark"];

    // As a share of the picture's height.
    private const float LargestPaper = 0.03f;

    private readonly ShaderProgram _program = new("particle.vert", "particle.frag");
    private readonly InstanceBuffer<Instance> _buffer = new(InstanceField.Floats, InstanceField.Floats, InstanceField.Color);
    private readonly List<Instance> _instances = [];
    private readonly Dictionary<Effect, Births> _births = [];
    private readonly List<Effect> _over = [];

    public void Draw(IEnumerable<Effect> effects, in Eye eye, in View view)
    {
        foreach (var effect in effects)
        {
            if (effect is { IsPlaying: true, Definition: { } definition })
            {
                Add(effect, definition, eye);
            }
        }

        foreach (var effect in _births.Keys)
        {
            if (!effect.IsPlaying || effect.IsDestroyed)
            {
                _over.Add(effect);
            }
        }

        _over.ForEach(effect => _births.Remove(effect));
        _over.Clear();
        var ahead = eye.Ahead;
        var right = Vector3.Normalize(Vector3.Cross(ahead, eye.Camera.Up));
        _program.Set("view", view.Matrix);
        _program.Set("right", right);
        _program.Set("up", Vector3.Cross(right, ahead));
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        _buffer.Draw(_program, CollectionsMarshal.AsSpan(_instances));
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        _instances.Clear();
    }

    private void Add(Effect effect, EffectDefinition definition, in Eye eye)
    {
        if (!_births.TryGetValue(effect, out var births) || births.Seed != effect.Seed)
        {
            _births[effect] = births = new Births(effect.Seed);
        }

        var born = (int)(MathF.Min(effect.Elapsed, effect.EmittingSeconds) * definition.Rate);
        var kind = Math.Max(Array.IndexOf(Shapes, definition.Shape), 0);
        var colors = effect.Colors is { Count: > 0 } own ? own : definition.Colors;
        var here = effect.Transform.Position;
        while (births.Places.Count < born)
        {
            births.Places.Add(here);
        }

        // Those of a long effect that are surely gone need not be asked.
        var first = Math.Max((int)((effect.Elapsed - definition.LifetimeMax) * definition.Rate), 0);
        for (var i = 0; i < definition.Burst; i++)
        {
            Add(effect, definition, births.Start(here), effect.Elapsed, i, kind, colors, eye);
        }

        for (var i = first; i < born; i++)
        {
            Add(effect, definition, births.Places[i], effect.Elapsed - (i / definition.Rate), definition.Burst + i, kind, colors, eye);
        }
    }

    private void Add(Effect effect, EffectDefinition definition, Vector3 origin, float age, int index, int kind, IReadOnlyList<Color> colors, in Eye eye)
    {
        var dice = new ParticleDice(effect.Seed, index);
        var life = float.Lerp(definition.LifetimeMin, definition.LifetimeMax, dice.Next());
        if (age < 0f || age >= life)
        {
            return;
        }

        // Evenly over the cap of the cone.
        var height = float.Lerp(1f, MathF.Cos(float.DegreesToRadians(definition.Spread)), dice.Next());
        var (sin, cos) = MathF.SinCos(dice.Next() * MathF.Tau);
        var wide = MathF.Sqrt(MathF.Max(1f - (height * height), 0f));
        var direction = Vector3.Transform(new Vector3(wide * cos, height, wide * sin), effect.Transform.Rotation);
        var speed = float.Lerp(definition.SpeedMin, definition.SpeedMax, dice.Next());
        var (startSin, startCos) = MathF.SinCos(dice.Next() * MathF.Tau);
        var start = origin + (definition.Radius * MathF.Sqrt(dice.Next()) * new Vector3(startCos, 0f, startSin));

        // With air in the way things slow down to an even fall.
        var drag = MathF.Max(definition.Drag, 0.001f);
        var flown = (1f - MathF.Exp(-drag * age)) / drag;
        var place = start + (direction * speed * flown) - new Vector3(0f, definition.Gravity * (age - flown) / drag, 0f);
        place.Y = MathF.Max(place.Y, 0.02f);

        var passed = age / life;
        var turn = (dice.Next() * MathF.Tau) + ((dice.Next() - 0.5f) * 12f * age);
        var (isPaper, isCloud) = (Shapes[kind] == "confetti", Shapes[kind] == "dust");
        var color = colors[(int)(dice.Next() * colors.Count) % colors.Count];
        var fade = isCloud ? 1f : isPaper ? MathF.Min((1f - passed) * 6f, 1f) : 1f - (passed * passed);
        var size = float.Lerp(definition.SizeStart, definition.SizeEnd, passed);
        if (isCloud)
        {
            // Drawn things do not fade: they grow fast and shrink to nothing.
            size = float.Lerp(definition.SizeStart, definition.SizeEnd, MathF.Sqrt(passed)) * MathF.Min((1f - passed) * 2.5f, 1f);
        }
        if (isPaper)
        {
            // A scrap that sails past the eye would cover a face.
            size = MathF.Min(size, LargestPaper * eye.Height / eye.PixelsPerUnit(place.ToPicture()));
        }

        _instances.Add(new Instance
        {
            Place = new Vector4(place.ToPicture(), size),
            Form = new Vector4(kind, MathF.Cos(turn), MathF.Sin(turn), isPaper ? 0.25f + (0.5f * MathF.Abs(MathF.Cos(turn * 1.7f))) : 1f),
            Color = color.WithAlpha(color.A * fade).ToRaylib(),
        });
    }

    private sealed record Births(int Seed)
    {
        private Vector3? _start;

        public List<Vector3> Places { get; } = [];

        public Vector3 Start(Vector3 here) => _start ??= here;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Instance
    {
        public Vector4 Place;
        public Vector4 Form;
        public Raylib_cs.Color Color;
    }
}
