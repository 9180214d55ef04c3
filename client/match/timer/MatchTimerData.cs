using Client.Core.Records;

namespace Client.Match.Timer;

public sealed class MatchTimerData : BaseDataRecord
{
    public const string TimerName = "GBMatchTimerModule";

    /// <summary>Of the last seconds.</summary>
    public const int LargeFontSize = 180;

    /// <summary>Since the last countdown began.</summary>
    public float CurrentElapsedSeconds { get; set; }

    /// <summary>Since the match began.</summary>
    public float TotalElapsedSeconds { get; set; }

    public int CurrentMatchDuration { get; set; }

    /// <summary>Time towards the next whole second. It goes on from one countdown to the next.</summary>
    public float Tick { get; set; }

    public bool IsPaused { get; set; } = true;

    public bool IsCompleted { get; set; }

    public override string GetJSONName() => "match2_timer";
}
