using Client.Start;

namespace Bench;

/// <summary>
/// The work time of a computer that gets one thing done in each step: what can be spread over steps is spread as far as possible, and
/// nobody may see or press it half made.
/// </summary>
public sealed class SlowComputer : TimeProvider
{
    private long _milliseconds;

    public override long TimestampFrequency => 1000;

    /// <summary>Lets a client run on it from the start.</summary>
    public static void Prepare(GameClient client) => client.Settings.OutsideTime = new SlowComputer();

    public override long GetTimestamp() => _milliseconds += 10;
}
