namespace Scene.Rendering;

/// <summary>Always the same numbers for the same particle: in every picture, and without one.</summary>
public struct ParticleDice(int seed, int index)
{
    private uint _state = ((uint)((seed * 7919) + index) * 2654435761u) + 12345u;

    /// <summary>From 0 to 1. The first one is the particle's share of the longest life.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state >> 8) / 16777216f;
    }
}
