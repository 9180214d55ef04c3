/*
 * Starts sounds in the world's audio and keeps their players in two separate lists, one for plain
 * sounds and one for the music stack. A player that has stopped stays in its list until Tidy
 * removes it, so Tidy has to be called again and again. The last track on the stack is the one
 * meant to be heard.
 */
using Scene;

namespace Client.Ui.Sound;

/// <summary>Sounds of one kind. Music also has a stack: what was playing waits silently under the new track.</summary>
internal sealed class SoundChannel(World world)
{
    private readonly List<SoundPlayer> _playing = [];
    private readonly List<SoundPlayer> _musicStack = [];

    public void Play(IDesignSound design)
    {
        if (Start(design) is { } player)
        {
            _playing.Add(player);
        }
    }

    public SoundPlayer? Find(IDesignSound design) => _playing.Find(player => ReferenceEquals(player.Design, design) && player.IsPlaying);

    /// <summary>Everything with the same clip stops, whichever design has started it.</summary>
    public void Stop(IDesignSound design)
    {
        foreach (var player in _playing.Where(player => player.Design.Clip == design.Clip))
        {
            // The design passed in decides whether to fade, but the length of the fade comes from
            // the design that started the player.
            if (design.FadeOut != 0f)
            {
                player.StopWhenFadedOut();
            }
            else
            {
                player.Stop();
            }
        }
    }

    public void StopAll()
    {
        _playing.ForEach(player => player.Stop());
        _musicStack.ForEach(track => track.Stop());
    }

    public void PlayMusic(IDesignSound design)
    {
        // A clip already on the stack, even far down, is neither started twice nor moved up.
        if (_musicStack.Exists(track => track.Design.Clip == design.Clip) || Start(design) is not { } player)
        {
            return;
        }

        // The older tracks fade before the new one is added, so it is not silenced with them.
        _musicStack.ForEach(track => track.FadeOut());
        _musicStack.Add(player);
    }

    public void EndMusic(IDesignSound design)
    {
        if (_musicStack.Find(track => track.Design.Clip == design.Clip) is { } player)
        {
            Leave(player);
            player.StopWhenFadedOut();
        }
    }

    /// <summary>Lets go of what has ended.</summary>
    public void Tidy()
    {
        _playing.RemoveAll(player => !player.IsPlaying);
        // Leave changes the list, so each round searches afresh. With A, B, C where B and C have
        // ended, B goes quietly, then C goes as the top and A fades in.
        while (_musicStack.Find(track => !track.IsPlaying) is { } over)
        {
            Leave(over);
        }
    }

    private SoundPlayer? Start(IDesignSound design) =>
        world.Audio.Play(design.Clip!, design.Loop) is { } playback ? new SoundPlayer(world, design, playback) : null;

    private void Leave(SoundPlayer player)
    {
        // Only a leaving top track wakes the one below; this must be read before the removal
        // shifts the places.
        if (_musicStack.Count > 1 && _musicStack[^1] == player)
        {
            _musicStack[^2].FadeIn();
        }

        _musicStack.Remove(player);
    }
}
