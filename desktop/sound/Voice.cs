using Raylib_cs;

namespace Sixaside.Sound;

/// <summary>One sound on its way to the loudspeaker. This one is silence.</summary>
internal class Voice : IDisposable
{
    public virtual void Update(float volume, float pitch)
    {
    }

    public virtual void Dispose() => GC.SuppressFinalize(this);
}

/// <summary>A short sound. Several may share its data and overlap.</summary>
internal sealed class SoundVoice : Voice
{
    private readonly Raylib_cs.Sound _alias;
    private bool _isStarted;

    public SoundVoice(Raylib_cs.Sound sound) => _alias = Raylib.LoadSoundAlias(sound);

    public override void Update(float volume, float pitch)
    {
        Raylib.SetSoundVolume(_alias, volume);
        Raylib.SetSoundPitch(_alias, pitch);
        if (!_isStarted)
        {
            _isStarted = true;
            Raylib.PlaySound(_alias);
        }
    }

    public override void Dispose()
    {
        Raylib.StopSound(_alias);
        Raylib.UnloadSoundAlias(_alias);
        base.Dispose();
    }
}

/// <summary>Music and the murmur of the crowd: read from the file bit by bit, without a gap at its end.</summary>
internal sealed class LoopVoice : Voice
{
    private readonly Music _music;

    public LoopVoice(string path)
    {
        _music = Raylib.LoadMusicStream(path);
        Raylib.PlayMusicStream(_music);
    }

    public override void Update(float volume, float pitch)
    {
        Raylib.SetMusicVolume(_music, volume);
        Raylib.SetMusicPitch(_music, pitch);
        Raylib.UpdateMusicStream(_music);
    }

    public override void Dispose()
    {
        Raylib.StopMusicStream(_music);
        Raylib.UnloadMusicStream(_music);
        base.Dispose();
    }
}
