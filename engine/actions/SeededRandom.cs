namespace Engine.Actions;

#pragma warning disable RS0030 // This is the match's seeded generator.

/// <summary>
/// The numbers that a seed gives, the same on every machine: the runtime keeps this sequence stable for generators with a seed.
/// Each draw takes exactly one sample, so that a saved match goes on where it stopped.
/// </summary>
internal sealed class SeededRandom
{
    private readonly Random _samples;

    public SeededRandom(int seed, int drawn)
    {
        _samples = new Random(seed);
        for (var i = 0; i < drawn; i++)
        {
            _samples.Next();
        }
    }

    public int Next(int min, int max) => _samples.Next(min, max);
}
