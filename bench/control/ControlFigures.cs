/*
 * Keeps lists of numbers under names, between the watches that add them during a match and the
 * table that sums them up. Yes and no are stored as 1 and 0, so that their mean is a share.
 * Nothing is locked here: each match fills an object of its own, and ControlMeasure merges them on
 * one thread afterwards.
 */
using Client.Match;
using Scene.Time;

namespace Bench.Control;

/// <summary>Everything that was measured, by name: milliseconds, or 1 for yes and 0 for no.</summary>
public sealed class ControlFigures
{
    /// <summary>
    /// These texts are both the keys of the samples and the labels of the printed rows.
    /// </summary>
    public const string StickToMovement = "stick to first movement";
    public const string StickToStanding = "stick released to standing";
    public const string TurnOfPath = "new direction to path";
    public const string TurnOfBody = "new direction to body, 90 %";
    public const string PassAhead = "pass key to ball, ahead";
    public const string PassBehind = "pass key to ball, turned round";
    public const string ShotAhead = "shot key to ball, ahead";
    public const string ShotBehind = "shot key to ball, turned round";
    public const string Lunge = "tackle key to lunge";
    public const string LungeToControl = "tackle key to control again";
    public const string Winner = "ball won to control";
    public const string Refusal = "time without control";
    public const string Refused = "input refused";
    public const string WrongSwitches = "automatic switches to correct";
    public const string HastySwitches = "two of them within 0.5 s";
    public const string WrongPasses = "passes out of the half circle";
    public const string OfferedPasses = "somebody in the cone of a pass";

    public const string LostPresses = "presses that came to nothing";

    private readonly Dictionary<string, List<double>> _samples = [];

    public IEnumerable<string> Names => _samples.Keys;

    /// <summary>In rising order.</summary>
    public IReadOnlyList<double> Of(string name) => [.. _samples.GetValueOrDefault(name, []).Order()];

    /// <summary>Steps in which that had the athlete.</summary>
    public static string RefusedBy(ActionState state) => $"by {state}";

    /// <summary>
    /// ControlTable finds these rows by the prefix "lost: ", and those of RefusedBy by "by ", so
    /// the prefixes must change in both places.
    /// </summary>
    public static string LostIn(string situation) => $"lost: {situation}";

    public void Add(string name, bool isSo) => Add(name, isSo ? 1 : 0);

    public void AddSteps(string name, int steps) => Add(name, steps * GameTime.StepSeconds * 1000);

    /// <summary>
    /// Copies single samples and not means, so a match with more of them weighs more.
    /// </summary>
    public void Add(ControlFigures others)
    {
        foreach (var (name, samples) in others._samples)
        {
            samples.ForEach(sample => Add(name, sample));
        }
    }

    private void Add(string name, double value)
    {
        // A name comes into being with its first sample, so no list in here is empty.
        if (!_samples.TryGetValue(name, out var samples))
        {
            _samples.Add(name, samples = []);
        }

        samples.Add(value);
    }
}
