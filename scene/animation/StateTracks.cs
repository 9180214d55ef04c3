using Scene.Objects;
using Scene.Time;

namespace Scene.Animation;

/// <summary>What an animator's state does at and below its object: it moves properties and calls operations.</summary>
internal sealed class StateTracks(SceneObject owner)
{
    private readonly List<BoundTrack> _tracks = [];
    private AnimatorState _state = null!;
    private TimedCall[] _calls = [];
    private string _animator = string.Empty;
    private int _callsMade;
    private int _begun;

    public void Begin(string animator, AnimatorState state, AnimatorChoice? choice, float length)
    {
        (_animator, _state, _callsMade) = (animator, state, 0);
        _calls = [.. state.Calls.Where(call => call.Choices is null || (choice is not null && call.Choices.Contains(choice.Value)))];
        _begun++;
        _tracks.Clear();
        foreach (var track in state.Tracks)
        {
            var target = track.Target.Length == 0 ? owner : owner.Find(track.Target);
            if (target is not null && PropertyBinder.Find(target, track.Property) is { } property)
            {
                // Several that move the same thing take turns, and each goes on from where the one before it has left it.
                var before = _tracks.FindLast(other => other.Track.Target == track.Target && other.Track.Property == track.Property);
                _tracks.Add(new BoundTrack(track, property, track.From ?? before?.At(1f) ?? property.Get(), IsFirst: before is null));
            }
            else
            {
                Report($"nothing called '{track.Target}' has a '{track.Property}'.");
            }
        }

        Move(0f, length);
    }

    public void Move(float time, float length)
    {
        time = _state.Loops && length > 0f ? time % length : time;
        foreach (var bound in _tracks)
        {
            var track = bound.Track;
            if (bound.IsFirst || time >= track.Start)
            {
                bound.Property.Set(bound.At(track.Seconds > 0f ? (time - track.Start) / track.Seconds : time >= track.Start ? 1f : 0f));
            }
        }
    }

    /// <summary>Calls what is due by then. A call that begins another state is the last one of this.</summary>
    public void MakeCalls(float time, float length)
    {
        var (begun, count) = (_begun, _calls.Length);
        while (_begun == begun && count > 0 && (_callsMade < count || (_state.Loops && length > 0f)))
        {
            // Those of a loop come again in every pass.
            var call = _calls[_callsMade % count];
            if (call.At + (_callsMade / count * length) > time + GameTime.Tolerance)
            {
                return;
            }

            _callsMade++;
            Make(call);
        }
    }

    private void Make(TimedCall call)
    {
        var target = call.Target.Length == 0 ? owner : owner.Find(call.Target);
        if (target is not null && Operations.Find(target, call.Operation) is { } operation)
        {
            operation(call.Value);
        }
        else
        {
            Report($"there is no operation '{call.Operation}'.");
        }
    }

    private void Report(string fault) => owner.World.Failures.Report(
        owner.Name, new InvalidOperationException($"Animator '{_animator}', state '{_state.Name}': {fault}"));

    private sealed record BoundTrack(PropertyTrack Track, AnimatedProperty Property, float From, bool IsFirst)
    {
        public float At(float progress) => From + ((Track.To - From) * Track.Ease.At(progress));
    }
}
