using Scene;
using Scene.Objects;
using Scene.Rendering;
using Scene.Time;

namespace Sixaside.Drawing;

/// <summary>Remembers how everything stood after the last two steps, so that a picture between them moves evenly.</summary>
internal sealed class Motion
{
    private readonly Dictionary<Component, Track> _tracks = [];
    private readonly List<Component> _gone = [];
    private double _moment;
    private float _part = 1f;
    private long _step;

    /// <summary>How many steps lie between this picture and the one before it.</summary>
    public float StepsPassed { get; private set; }

    /// <summary>When this picture is, in seconds of the game's own steps.</summary>
    public double Seconds => _moment / SceneClock.StepsPerSecond;

    /// <summary>To be called after each step.</summary>
    public void Record(World world)
    {
        _step++;
        Record(world.All<Camera>());
        Record(world.All<Figure>());
        Record(world.All<Prop>());
        Record(world.All<GroundMark>());
        Record(world.All<Trail>());
        foreach (var (component, track) in _tracks)
        {
            if (track.Step != _step)
            {
                _gone.Add(component);
            }
        }

        _gone.ForEach(component => _tracks.Remove(component));
        _gone.Clear();
    }

    /// <param name="part">How far the picture lies between the last two steps, 0 to 1.</param>
    public void MoveTo(float part)
    {
        var moment = _step + (double)part;
        StepsPassed = (float)(moment - _moment);
        (_moment, _part) = (moment, part);
    }

    public Placement Of(Component component) =>
        _tracks.TryGetValue(component, out var track) ? Placement.Between(track.Before, track.Now, _part) : Read(component);

    private static Placement Read(Component component)
    {
        var transform = component.Transform;
        var animator = (component as Figure)?.Animator;
        var (previous, weight) = animator?.Blend ?? (default, 1f);
        return new Placement(transform.Position, transform.Rotation, transform.LossyScale.Y, animator?.Pose ?? default, weight, previous);
    }

    private void Record(IReadOnlyList<Component> components)
    {
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!_tracks.TryGetValue(component, out var track))
            {
                _tracks.Add(component, track = new Track { Now = Read(component) });
            }

            track.Step = _step;
            track.Before = track.Now;
            track.Now = Read(component);
        }
    }

    private sealed class Track
    {
        public Placement Before { get; set; }

        public Placement Now { get; set; }

        public long Step { get; set; }
    }
}
