/*
 * Models what an athlete can use up or build up, behind one interface that AthleteData calls
 * without knowing the kind. The sprint breath falls with Activate and recovers through Update,
 * with a pause after it drops to a lower state. Momentum is a small state machine that moves at
 * most one step per Activate and ignores Update. Dump resets momentum and leaves the breath alone.
 */
using Engine.Actions.Execute;
using Engine.Board.Configs;
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>
/// Activate takes the seconds of the sprint for the breath but the clock reading for momentum,
/// despite the shared parameter name.
/// </summary>
public interface IAthleteStamina
{
    /// <summary>From 0 to 1.</summary>
    float Status { get; }

    List<AthleteGestureType> Gestures { get; }

    float BuffFactor { get; }

    /// <summary>
    /// A position in the configured states for the breath, the number of the state type for
    /// momentum.
    /// </summary>
    int StateIndex { get; }

    /// <summary>Uses the stamina; returns the buffs that this sets free.</summary>
    List<ActionBuffPayload> Activate(float timeLeft);

    /// <summary>
    /// Takes the seconds passed since the last call, not the clock reading.
    /// </summary>
    void Update(float time);

    void Dump(float time);
}

/// <summary>The breath for sprints.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class AthleteLimitedStamina : IAthleteStamina
{
    private const float ShortestTap = 0.1f;

    private readonly AthleteLimitedStaminaData _data;
    /// <summary>
    /// Seconds until recovery may begin. It holds back recovery alone; sprints still cost breath
    /// meanwhile.
    /// </summary>
    private float _recoverCooldown;

    [JsonProperty("status")]
    private float _status;

    public AthleteLimitedStamina(AthleteLimitedStaminaData data, float status)
    {
        _data = data;
        UpdateState(status >= 0 ? status : data.Initial);
    }

    public float Status
    {
        get => _status;
        private set => _status = Math.Clamp(value, 0, 1);
    }

    public int StateIndex { get; private set; }

    public AthleteStaminaState CurrentState => _data.States[StateIndex];

    public float BuffFactor => CurrentState.BuffFactor;

    public List<AthleteGestureType> Gestures => CurrentState.Gestures;

    /// <summary>A sprint of the given seconds.</summary>
    public List<ActionBuffPayload> Activate(float timeLeft)
    {
        UpdateState(MathF.Max(0, Status - (AdjustTapSeconds(timeLeft) * _data.ReducePerSecond)));
        return [];
    }

    public void Update(float time)
    {
        // The rest of the time beyond the end of the cooldown recovers nothing.
        if (_recoverCooldown > 0)
        {
            _recoverCooldown -= time;
        }
        else if (time != 0)
        {
            UpdateState(MathF.Min(1, Status + (_data.RecoveryPerSecond * time)));
        }
    }

    /// <summary>
    /// Losing momentum costs no breath.
    /// </summary>
    public void Dump(float time)
    {
    }

    /// <summary>Even the shortest tap costs something.</summary>
    private static float AdjustTapSeconds(float seconds) => MathF.Max(seconds, ShortestTap);

    private void UpdateState(float next)
    {
        // Takes the first state whose limit is not below the level, so the states must be sorted
        // by rising UpTo and must not be empty. With limits 0.2, 0.6 and 1, a level of 0.5 gives
        // index 1. Above the last limit the last state is used.
        var index = _data.States.FindIndex(state => next <= state.UpTo);
        index = index < 0 ? _data.States.Count - 1 : index;
        if (index < StateIndex)
        {
            // Must come before StateIndex changes: the pause is that of the state being left. The
            // constructor starts at index 0, so it sets no pause.
            _recoverCooldown = CurrentState.RecoverCooldown;
        }

        StateIndex = index;
        Status = next;
    }
}

/// <summary>
/// StateIndex hands these numbers out, so renumbering changes what its readers see.
/// </summary>
public enum MomentumStaminaStateType
{
    NoMomentum = 0,
    BuildMomentum = 1,
    OnMomentum = 2,
    Cooldown = 3,
}

/// <summary>
/// The clock counts down, so StartedAt is the higher number.
/// </summary>
public sealed record MomentumStaminaState(MomentumStaminaStateType Type, float StartedAt, float EndsAt);

/// <summary>A momentum skill: it builds up while its owner keeps the ball, fires its buffs once, and rests.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class AthleteMomentumSkillStamina(
    string skillId,
    OutcomeActionLevelData skill,
    float buildMomentumDuration,
    AthleteTeamSide side) : IAthleteStamina
{
    [JsonProperty("status")]
    private float _status;

    public float Status
    {
        get => _status;
        private set => _status = Math.Clamp(value, 0, 1);
    }

    public MomentumStaminaState State { get; private set; } = new(MomentumStaminaStateType.NoMomentum, -1, -1);

    public List<AthleteGestureType> Gestures { get; } = [];

    /// <summary>
    /// The phase lasts as long as its longest buff. Max throws on an empty list, hence the check.
    /// </summary>
    public float MomentumDuration => skill.Buffs.Count == 0 ? 0 : skill.Buffs.Max(b => b.Duration);

    public float MomentumCooldown => skill.Cooldown;

    public int StateIndex => (int)State.Type;

    public float BuffFactor => 0;

    /// <summary>Momentum moves on only when the holder acts.</summary>
    public List<ActionBuffPayload> Activate(float timeLeft)
    {
        var isOver = timeLeft < State.EndsAt;
        switch (State.Type)
        {
            case MomentumStaminaStateType.NoMomentum:
                // The first call just starts the build-up; Status stays as it was.
                Enter(MomentumStaminaStateType.BuildMomentum, timeLeft, buildMomentumDuration);
                break;

            case MomentumStaminaStateType.BuildMomentum:
                // With 5 seconds begun at 80, a clock of 77 gives 0.6. At 74.9 it would be 1.02,
                // which the setter cuts to 1, and the buffs fire.
                Status = (State.StartedAt - timeLeft) / buildMomentumDuration;
                if (isOver)
                {
                    // The new phase counts from this call, not from the planned end, so a late
                    // call moves the whole cycle back.
                    Enter(MomentumStaminaStateType.OnMomentum, timeLeft, MomentumDuration);
                    return skill.Buffs.ConvertAll(buff => new ActionBuffPayload(buff, skillId, side));
                }

                break;

            case MomentumStaminaStateType.OnMomentum:
                Status = isOver ? 0 : 1;
                if (isOver)
                {
                    Enter(MomentumStaminaStateType.Cooldown, timeLeft, MomentumCooldown);
                }

                break;

            case MomentumStaminaStateType.Cooldown:
                Status = 0;
                if (isOver)
                {
                    // After the rest the build-up begins at once, without passing through
                    // NoMomentum.
                    Enter(MomentumStaminaStateType.BuildMomentum, timeLeft, buildMomentumDuration);
                }

                break;
        }

        return [];
    }

    /// <summary>
    /// Time is measured from the clock readings given to Activate, so passed seconds add nothing
    /// here.
    /// </summary>
    public void Update(float time)
    {
    }

    public void Dump(float time)
    {
        if (State.Type != MomentumStaminaStateType.NoMomentum)
        {
            // Cuts short the cooldown as well; the next Activate starts a fresh build-up.
            Enter(MomentumStaminaStateType.NoMomentum, time, 0);
            Status = 0;
        }
    }

    private void Enter(MomentumStaminaStateType type, float now, float duration) =>
        State = new MomentumStaminaState(type, now, now - duration);
}
