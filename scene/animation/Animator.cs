using System.Numerics;
using Scene.Objects;
using Scene.Time;

namespace Scene.Animation;

/// <summary>
/// Runs an animator's states, drawn or not: game code waits for them. A new state counts as the current one from the start of its
/// transition; only the picture is still blending.
/// </summary>
public sealed class Animator : Component
{
    private const float ClipBlend = 0.1f;

    private readonly Dictionary<string, float> _values = new(StringComparer.Ordinal);
    private readonly Dictionary<string, string> _replacements = new(StringComparer.Ordinal);
    private StateTracks? _tracks;
    private AnimatorState? _state;
    private AnimatorChoice? _choice;
    private ClipInfo? _clip;
    private float _length;
    private float _time;
    private float _clipTime;
    private float _blendLeft;
    private bool _isClipDue;
    private float _blendLength;
    private float _pace = 1f;
    private ClipPose _previousPose;
    private float _previousPace;
    private Vector3 _lastPosition;

    public AnimatorDefinition? Definition
    {
        get;
        set
        {
            field = value;
            _values.Clear();
            _state = null;
            _blendLeft = 0f;
            if (value is null)
            {
                return;
            }

            foreach (var parameter in value.Parameters)
            {
                _values[parameter.Name] = parameter.Default;
            }

            Enter(value.States[0], 0f, null);
        }
    }

    /// <summary>What the clips of this animator's figure are like.</summary>
    public IReadOnlyDictionary<string, ClipInfo> Clips { get; set; } = new Dictionary<string, ClipInfo>();

    public float Speed { get; set; } = 1f;

    /// <summary>Whether menus keep moving while the game is slow.</summary>
    public bool IsRealTime { get; set; }

    public string StateName => _state?.Name ?? string.Empty;

    /// <summary>1 after the first pass, 2 after the second pass of a loop.</summary>
    public float NormalizedTime => _length > 0f ? _time / _length : 1f;

    public float StateLength => _length;

    /// <summary>Whether the current state goes on until something else begins.</summary>
    public bool IsLooping => _state?.Loops == true;

    /// <summary>Whether a loop begins anew just now: it can rest here, and go on from here.</summary>
    public bool IsAtLoopStart => _clip is { Loops: true } clip && !IsInTransition && _clipTime % clip.Seconds < GameTime.StepSeconds;

    public bool IsInTransition => _blendLeft > 0f;

    public string? TransitionName { get; private set; }

    public ClipPose Pose => new(_clip?.Name, _clipTime, _clip?.Loops == true);

    /// <summary>What the figure still shows of the state before, which goes on meanwhile, and how much of the new one it shows already.</summary>
    public (ClipPose Previous, float Weight) Blend =>
        (_previousPose, _blendLength > 0f ? 1f - Math.Clamp(_blendLeft / _blendLength, 0f, 1f) : 1f);

    public bool IsIn(string stateName) => _state?.Name == stateName;

    public bool Has(string parameter) => _values.ContainsKey(parameter);

    [Operation]
    public void SetTrigger(string name) => Set(name, 1f);

    public void ResetAllTriggers()
    {
        foreach (var parameter in Definition?.Parameters ?? [])
        {
            if (parameter.Type == AnimatorParameterType.Trigger)
            {
                _values[parameter.Name] = 0f;
            }
        }
    }

    public void SetBool(string name, bool value) => Set(name, value ? 1f : 0f);

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public void SetFloat(string name, float value) => Set(name, value);

    public float GetFloat(string name) => _values.GetValueOrDefault(name);

    /// <summary>Plays another clip wherever the animator's data gives its own this name. Earlier replacements stay.</summary>
    public void ReplaceClip(string clip, string by)
    {
        _replacements[clip] = by;
        if (_state is not null)
        {
            ChooseClip();
        }
    }

    /// <summary>Goes to a state at once, without a trigger.</summary>
    public void Play(string stateName)
    {
        if (Definition?.States.FirstOrDefault(state => state.Name == stateName) is { } state)
        {
            Enter(state, 0f, null);
        }
        else
        {
            World.Failures.Report(Name, new InvalidOperationException($"Animator '{Definition?.Name}' has no state '{stateName}'."));
        }
    }

    /// <summary>Brings everything to where it would be after that time, in one go.</summary>
    public void Advance(float seconds)
    {
        if (_state is null || Definition is null)
        {
            return;
        }

        var position = Transform.Position;
        var groundSpeed = seconds > 0f ? new Vector2(position.X - _lastPosition.X, position.Z - _lastPosition.Z).Length() / seconds : 0f;
        _lastPosition = position;

        // One transition a step: two triggers set in the same step leave the figure in the first state for a moment.
        if (FindTransition(Definition, atEnd: false) is { } transition)
        {
            Take(Definition, transition);
        }

        if (_isClipDue)
        {
            _isClipDue = false;
            ChangeClip();
        }

        _blendLeft = Math.Max(_blendLeft - seconds, 0f);
        if (_blendLeft <= 0f)
        {
            TransitionName = null;
        }

        _time += seconds;
        _pace = ClipPace(groundSpeed);
        _clipTime += seconds * _pace;
        _previousPose = _previousPose with { Time = _previousPose.Time + (seconds * _previousPace) };
        if (_clip is { Loops: false } clip && _state!.Loops && _clipTime >= clip.Seconds)
        {
            _clipTime -= clip.Seconds;
        }

        _tracks!.Move(_time, _length);
        _tracks.MakeCalls(_time, _length);
        if (_state is { } state && !state.Loops && IsOver && FindTransition(Definition, atEnd: true) is { } next)
        {
            Take(Definition, next);
        }
    }

    protected override void Awake() => _lastPosition = Transform.Position;

    private bool IsOver => _time + GameTime.Tolerance >= _length;

    private void Set(string name, float value)
    {
        if (!_values.TryGetValue(name, out var before) || before == value)
        {
            return;
        }

        _values[name] = value;
        if (_state?.ChoiceParameter == name)
        {
            ChangeClip();
        }
        else if (_state?.Choices.Any(choice => choice.Flag == name) == true)
        {
            // Others may change in the same step: only what they say together counts.
            _isClipDue = true;
        }
    }

    /// <summary>Another clip in the middle of a state. Feet that run on keep their rhythm.</summary>
    private void ChangeClip()
    {
        var (clip, pose) = (_clip, Pose);
        ChooseClip();
        if (clip is null || _clip is null || clip == _clip)
        {
            return;
        }

        LeaveFrom(pose);
        _blendLength = _blendLeft = ClipBlend;
        if (clip.Loops && _clip.Loops)
        {
            _clipTime = pose.Time / clip.Seconds * _clip.Seconds;
        }
    }

    private AnimatorTransition? FindTransition(AnimatorDefinition definition, bool atEnd)
    {
        foreach (var transition in definition.Transitions)
        {
            if (transition.AtEnd == atEnd
                && (transition.From is null || transition.From == _state!.Id)
                && (transition.Trigger is null || _values[transition.Trigger] >= 0.5f)
                && (transition.Flag is null || _values[transition.Flag] >= 0.5f == transition.FlagValue)
                && (transition.Trigger is not null || transition.From is not null || transition.To != _state!.Id))
            {
                return transition;
            }
        }

        return null;
    }

    private void Take(AnimatorDefinition definition, AnimatorTransition transition)
    {
        if (transition.Trigger is { } trigger)
        {
            _values[trigger] = 0f;
        }

        Enter(definition.StateById(transition.To), transition.Blend, transition.Name);
    }

    private void Enter(AnimatorState state, float blend, string? transition)
    {
        if (_state == state && state.Loops)
        {
            // A locomotion state that is entered again runs on: its feet must not start anew.
            return;
        }

        LeaveFrom(Pose);
        _blendLength = _blendLeft = state.Loops ? Math.Max(blend, _state?.BlendOut ?? 0f) : blend;
        TransitionName = transition;
        _state = state;
        _time = 0f;
        _clip = null;
        ChooseClip();
        _tracks ??= new StateTracks(SceneObject);
        _tracks.Begin(Definition!.Name, state, _choice, _length);
    }

    /// <summary>A pose that has hardly been seen yet is none to begin from: the figure would jump into it.</summary>
    private void LeaveFrom(ClipPose pose)
    {
        if (Blend.Weight >= 0.5f)
        {
            (_previousPose, _previousPace) = (pose, _pace);
        }
    }

    private void ChooseClip()
    {
        var state = _state!;
        _choice = null;
        if (state.ChoiceParameter is { } parameter)
        {
            var value = _values[parameter];
            _choice = state.Choices.MinBy(choice => Math.Abs(choice.Value - value));
        }
        else if (state.Choices.Count > 0)
        {
            _choice = state.Choices.FirstOrDefault(choice => choice.Flag is { } flag && GetBool(flag));
        }

        var name = _choice?.Clip ?? state.Clip;
        var replacement = name is null ? null : _replacements.GetValueOrDefault(state.ClipName) ?? _replacements.GetValueOrDefault(name);
        var clip = name is null ? null : Clips.GetValueOrDefault(replacement ?? name);

        // A clip that takes another's place keeps its own pace.
        var lastsAsClip = _choice is not null || replacement is not null;
        _length = _choice?.Length ?? (lastsAsClip ? clip?.Seconds ?? state.Length : state.Length);
        if (clip == _clip)
        {
            return;
        }

        _clip = clip;

        // The clip begins where its moment of contact falls on the state's own.
        var contactAt = _choice?.ContactAt ?? state.ContactAt;
        _clipTime = clip?.Contact is { } contact && contactAt is { } at ? contact - at : 0f;
    }

    private float ClipPace(float groundSpeed)
    {
        if (_clip is null)
        {
            return 1f;
        }

        if (_state!.FollowsGround && _clip.Speed > 0f)
        {
            // Never quite still, never a blur: what lies outside is a figure that is pushed, not one that runs.
            return Math.Clamp(groundSpeed / _clip.Speed, 0.3f, 2f);
        }

        // Without a moment of contact, a clip fills its state.
        var hasContact = (_choice?.ContactAt ?? _state.ContactAt) is not null;
        return _clip.Loops || hasContact || _length <= 0f ? 1f : _clip.Seconds / _length;
    }
}
