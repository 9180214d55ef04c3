using System.Numerics;
using Scene.Objects;
using Scene.Time;
using Scene.Views;

namespace Scene.Animation;

/// <summary>Plays when its object is switched on. Its tracks are bound by name, also after the start.</summary>
public sealed class Timeline : Component
{
    [ViewSetting("timeline")] private readonly string? _asset;

    private readonly Dictionary<string, SceneObject> _bound = new(StringComparer.Ordinal);
    private float _time;

    public event Action? Stopped;

    public TimelineDefinition? Definition { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The target takes its place at once: until the next step, a picture may be drawn.</summary>
    public void Bind(string track, SceneObject target)
    {
        _bound[track] = target;
        if (IsPlaying && Definition?.Tracks.FirstOrDefault(known => known.Name == track) is { } found)
        {
            Move(found, target, before: _time);
        }
    }

    public void Stop()
    {
        if (IsPlaying)
        {
            IsPlaying = false;
            Stopped?.Invoke();
        }
    }

    protected override void Awake() => Definition ??= _asset is null ? null : World.Views.Assets.Need<TimelineDefinition>(_asset);

    protected override void OnEnable()
    {
        _time = 0f;
        IsPlaying = true;
        MoveAll(before: _time);
    }

    protected override void OnDisable() => Stop();

    protected override void Update()
    {
        if (!IsPlaying)
        {
            return;
        }

        var before = _time;
        _time += World.Time.DeltaTime;
        MoveAll(before);

        if (_time + GameTime.Tolerance >= (Definition?.Length ?? 0f))
        {
            Stop();
        }
    }

    private void MoveAll(float before)
    {
        foreach (var track in Definition?.Tracks ?? [])
        {
            if (_bound.GetValueOrDefault(track.Name) is { IsDestroyed: false } target)
            {
                Move(track, target, before);
            }
        }
    }

    private void Move(TimelineTrack track, SceneObject target, float before)
    {
        foreach (var play in track.Plays)
        {
            if (play.At >= before && play.At < _time)
            {
                target.GetComponentInChildren<Animator>()?.Play(play.State);
            }
        }

        if (track.Keys.Count == 0)
        {
            return;
        }

        var next = 0;
        while (next < track.Keys.Count - 1 && track.Keys[next].At < _time)
        {
            next++;
        }

        var (from, to) = (track.Keys[Math.Max(next - 1, 0)], track.Keys[next]);
        var length = to.At - from.At;
        var progress = to.Ease.At(length > 0f ? (_time - from.At) / length : 1f);
        target.Transform.Position = Transform.TransformPoint(Vector3.Lerp(from.Position, to.Position, progress));
        target.Transform.Rotation = Transform.Rotation
            * Quaternion.Slerp(Turn.Euler(from.Angles), Turn.Euler(to.Angles), progress);
    }
}
