using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Scene.Rendering;
using Sixaside.Drawing;
using Sixaside.Graphics;

namespace Sixaside.Effects;

/// <summary>Draws the particles that fly in the world.</summary>
internal sealed class ParticlePainter
{
    // As a share of the picture's height.
    private const float LargestPaper = 0.03f;

    // Nothing sinks into the pitch.
    private const float Ground = 0.02f;

    private readonly ShaderProgram _program = new("particle.vert", "particle.frag");
    private readonly InstanceBuffer<ParticleInstance> _buffer = ParticleInstance.CreateBuffer();
    private readonly ParticleFlight _flight = new();
    private readonly List<Particle> _particles = [];
    private readonly List<ParticleInstance> _instances = [];

    public void Draw(IEnumerable<Effect> effects, in Eye eye, in View view)
    {
        foreach (var effect in effects)
        {
            _flight.Follow(effect, unit: 1f, _particles);
        }

        _flight.Tidy();
        foreach (var particle in _particles)
        {
            var place = (particle.Place with { Y = MathF.Max(particle.Place.Y, Ground) }).ToPicture();

            // A scrap that sails past the eye would cover a face.
            var largest = particle.Shape == ParticleShape.Confetti ? LargestPaper * eye.Height / eye.PixelsPerUnit(place) : float.MaxValue;
            _instances.Add(new ParticleInstance(particle, place, MathF.Min(particle.Size, largest)));
        }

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
        _particles.Clear();
    }
}
