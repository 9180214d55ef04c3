namespace Scene.Audio;

/// <summary>What the game needs to know of a sound without hearing it.</summary>
/// <param name="Name">The name that content and code call it by.</param>
/// <param name="Seconds">Its length: silence also ends on time.</param>
/// <param name="Group">The mixer's group that it belongs to.</param>
/// <param name="Loops">Whether it goes on until it is stopped.</param>
/// <param name="PitchSpread">How far its pitch may differ from time to time, so that it does not repeat.</param>
public sealed record SoundInfo(string Name, float Seconds, string? Group = null, bool Loops = false, float PitchSpread = 0f)
{
    public (float Min, float Max) PitchRange => (1f - PitchSpread, 1f + PitchSpread);
}
