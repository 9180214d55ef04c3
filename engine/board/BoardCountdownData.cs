/*
 * Derives the seconds left from the duration and the time since StartedAt, afresh at each
 * Countdown call. IsComplete reads only the stored result, so it is as recent as the last call.
 */
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>The match clock. It counts down from the first positive reading of the caller's clock that it is given.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class BoardCountdownData
{
    [JsonProperty("duration")]
    private readonly float _duration;

    public BoardCountdownData(float duration, float startedAt, float secondsLeft)
    {
        _duration = duration;
        StartedAt = startedAt;
        // Both numbers must be positive for the seconds left to count; a start of -1 gives the
        // full duration.
        SecondsLeft = secondsLeft > 0 && startedAt > 0 ? secondsLeft : duration;
    }

    [JsonConstructor]
    public BoardCountdownData(float duration, [JsonProperty("seconds-left")] float? secondsLeft)
    {
        _duration = duration;
        SecondsLeft = secondsLeft ?? duration;
    }

    public float Duration => _duration;

    public float StartedAt { get; private set; }

    [JsonProperty("seconds-left")]
    public float SecondsLeft { get; private set; }

    public float Countdown(float realtimeSinceStartup)
    {
        if (StartedAt <= 0)
        {
            StartedAt = realtimeSinceStartup;
        }

        // With a duration of 90, a first reading of 10 returns 90 and a reading of 25 returns 75.
        SecondsLeft = MathF.Max(0, _duration - (realtimeSinceStartup - StartedAt));
        return SecondsLeft;
    }

    public bool IsComplete() => SecondsLeft <= 0;
}
