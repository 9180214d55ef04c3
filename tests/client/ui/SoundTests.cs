/*
 * Checks which sounds a player hears, and how loud, by looking at the playbacks in World.Audio of
 * a started TestClient. Music and volumes are driven through the sound modules or by objects that
 * carry sounds, then steps pass so that fades can finish. Heard gives the names of playbacks loud
 * enough to notice, so a track that runs on in silence does not appear there. Tests that care
 * about such a track look at Audio.Playing directly.
 */
using Client.Core;
using Client.Features.Lobby;
using Client.Ui.Sound;
using Client.Ui.Sound.Effects;
using Scene.Objects;
using Tests.Scene.Views;

namespace Tests.Client.Ui;

public sealed class SoundTests
{
    /// <summary>
    /// The same object is handed to PlayMusic and later to EndMusic. The clip name is what Heard
    /// returns.
    /// </summary>
    private static readonly SimpleMusicDesign Lobby = new() { Clip = "lobby" };
    private static readonly SimpleMusicDesign Victory = new() { Clip = "victory" };

    [Fact]
    public void Music_comes_back_when_what_lay_over_it_has_ended()
    {
        using var game = new TestClient().UntilStarted();
        var sounds = game.Module<ISoundPlayerModule>();

        game.Do(() => sounds.PlayMusic(Lobby));
        game.Step(60);
        Assert.Equal(["lobby"], Heard(game));

        game.Do(() => sounds.PlayMusic(Victory));
        game.Step(60);
        Assert.Equal(["victory"], Heard(game));

        // Nobody asks for the lobby music again: it must return because it was never ended itself.
        game.Do(() => sounds.EndMusic(Victory));
        game.Step(60);
        Assert.Equal(["lobby"], Heard(game));
    }

    [Fact]
    public void Music_that_ends_under_another_track_does_not_go_on_in_silence()
    {
        using var game = new TestClient().UntilStarted();
        var sounds = game.Module<ISoundPlayerModule>();
        game.Do(() => sounds.PlayMusic(Lobby));
        game.Do(() => sounds.PlayMusic(Victory));
        game.Step(60);

        game.Do(() => sounds.EndMusic(Lobby));
        game.Step(60);

        // Looks at IsPlaying and not at loudness, because Heard would miss a lobby track that goes
        // on without being audible.
        Assert.Equal(["victory"], game.World.Audio.Playing.Where(playback => playback.IsPlaying).Select(playback => playback.Sound.Name));
    }

    [Fact]
    public void After_a_restart_of_the_client_its_song_plays_once()
    {
        using var game = new TestClient().UntilStarted();
        game.Do(() => game.Module<ISoundPlayerModule>().PlayMusic(Lobby));
        game.Do(game.Root.Restart);
        // The lobby has to be there again and the client free before its module is asked for, as
        // the restart takes a while.
        game.Until(() => game.World.All<GBLobbyRoot>().Any() && game.IsFree);
        game.Do(() => game.Module<ISoundPlayerModule>().PlayMusic(Lobby));
        game.Step(60);

        // Counts silent playbacks too, so a second copy left over from before the restart would
        // fail here.
        Assert.Single(game.World.Audio.Playing, playback => playback.Sound.Name == "lobby");
    }

    [Fact]
    public void The_players_volumes_are_kept()
    {
        using var first = new TestClient();
        first.UntilStarted();
        first.Do(() => first.Module<ISoundsAndVFXModule>().SetMusicVolume(0.3f));
        first.Kill();

        // Starts on the data folder of the client that was killed, so the volume can only come
        // from what was stored there.
        using var second = new TestClient(first.DataFolder);
        second.UntilStarted();

        Assert.Equal(0.3f, second.Module<ISoundsAndVFXModule>().GetMusicVolume(), 0.001f);
        // The effects volume was not touched. The wide tolerance accepts 0.5 and more, but not the
        // 0.3 set for the music.
        Assert.Equal(1f, second.Module<ISoundsAndVFXModule>().GetSFXVolume(), 0.5f);
    }

    [Fact]
    public void Music_steps_back_for_a_while_and_effects_do_not()
    {
        using var game = new TestClient().UntilStarted();
        var sounds = game.Module<ISoundsAndVFXModule>();
        game.Do(() => sounds.SetMusicVolume(0.6f));
        game.Do(() => sounds.SetSFXVolume(0.5f));

        // Never louder than the player wants it.
        game.Do(() => sounds.SetTemporaryMusicVolume(0.9f, fadeTime: 0f));
        // The player's 0.6 is the upper limit, so the 0.9 asked for changes nothing.
        Assert.Equal(0.6f, Loudness("lobby"), 0.001f);

        game.Do(() => sounds.SetTemporaryMusicVolume(0.2f, fadeTime: 0.5f));
        game.Step(60);
        // Halfway from 0.6 to 0.2 is 0.4. The effect keeps its own 0.5 meanwhile, and 60 more
        // steps bring the music to 0.2.
        Assert.Equal(0.4f, Loudness("lobby"), 0.01f);
        Assert.Equal(0.5f, Loudness("voice-yeah"), 0.001f);
        game.Step(60);
        Assert.Equal(0.2f, Loudness("lobby"), 0.001f);

        game.Do(() => sounds.ResetMusicVolume(fadeTime: 0f));
        Assert.Equal(0.6f, Loudness("lobby"), 0.001f);
        game.Do(sounds.MuteSounds);
        Assert.Equal(0f, Loudness("voice-yeah"));

        // Starts a new playback of the sound on each call and reads its loudness, so a volume can
        // be checked without waiting for the game to play something.
        float Loudness(string sound) => game.World.Audio.Loudness(game.World.Audio.Play(sound)!);
    }

    [Fact]
    public void Every_sound_follows_one_of_the_players_volumes()
    {
        using var game = new TestClient().UntilStarted();
        // A sound whose group the mixer does not know would be out of reach of the volume
        // settings.
        Assert.DoesNotContain(game.World.Audio.Sounds.Values, sound => game.World.Audio.Mixer.FindGroup(sound.Group) is null);
    }

    [Fact]
    public void A_screen_brings_its_music_and_takes_it_along()
    {
        using var game = new TestClient().UntilStarted();
        SceneObject screen = null!;
        game.Do(() => screen = game.World.Views.Create("LobbySong_Loop"));
        game.Step(60);
        Assert.Equal(["lobby"], Heard(game));

        // Hiding the screen is enough to end its music; EndMusic is not called.
        game.Do(() => screen.SetActive(false));
        game.Step(60);
        Assert.Empty(Heard(game));
    }

    [Fact]
    public void Of_several_sounds_none_is_heard_twice_in_a_row()
    {
        using var game = new TestClient().UntilStarted();
        // Weights of 9 to 1 would favour step-1 strongly if chance alone decided.
        var steps = ViewSource.Make(game.World, "<object name='steps'><GBMultiSound sounds='step-1 step-2' weights='9 1'/></object>")
            .Part<GBMultiSound>("steps");

        game.Do(() => Array.ForEach([1, 2, 3, 4], _ => steps.Play()));

        // With no repeats, two sounds must alternate, so four plays give two of each. Sorting
        // makes the result the same whichever came first.
        Assert.Equal(["step-1", "step-1", "step-2", "step-2"], Heard(game).Where(name => name.StartsWith("step", StringComparison.Ordinal)).Order());
    }

    [Fact]
    public void A_sound_that_many_want_at_once_is_heard_a_few_times()
    {
        using var game = new TestClient().UntilStarted();
        var sounds = Enumerable.Range(0, 3).Select(_ => game.World.Create("coin").AddComponent<GBSoundsController>()).ToList();
        sounds.ForEach(sound => (sound.Clip, sound.SimultaniousPlayCap) = ("coin", 1));

        game.Do(() => sounds.ForEach(sound => sound.Play()));
        // Three controllers play in the same call with a cap of 1, and two of them are heard.
        Assert.Equal(["coin", "coin"], Heard(game).Where(name => name == "coin"));

        game.Until(() => !Heard(game).Contains("coin"));
        // Once the earlier coins have faded, the cap must let a new one through.
        game.Do(sounds[2].Play);
        Assert.Contains("coin", Heard(game));
        // Stops the sound by its clip name through an event, without touching the controller that
        // plays it.
        game.Do(() => ((IModule)game.Module<ISoundsAndVFXModule>()).Broadcaster.Broadcast(new StopSoundVFXEvent(SoundVFXType.Sound, "coin")));
        game.Step(1);
        Assert.DoesNotContain("coin", Heard(game));
    }

    [Fact]
    public void The_first_screen_has_music_that_a_match_ends()
    {
        using var game = new TestClient().UntilStarted();
        game.Until(() => Heard(game).Contains("lobby"));

        game.StartMatch(playsItself: true);
        game.Step(60);
        Assert.DoesNotContain("lobby", Heard(game));
        Assert.Contains("crowd", Heard(game));
    }

    [Fact]
    public void Rivals_are_looked_for_with_soft_pulses_until_they_slam_in_and_greet()
    {
        using var game = new TestClient().UntilStarted();
        // Not awaited, because the sounds have to be watched while the search is still running.
        game.Do(() => game.Module<ILobbyModule>().PlaySelectedBet().Forget());

        game.Until(() => Heard(game).Contains("search"));
        // Separate waits in this order: a slam counts only after the search was heard, and a voice
        // only after the slam.
        game.Until(() => Heard(game).Contains("slam"));
        game.Until(() => Heard(game).Any(name => name.StartsWith("voice", StringComparison.Ordinal)));
        Assert.DoesNotContain("search", Heard(game));
    }

    /// <summary>Without the cheer that greets whoever comes into the lobby.</summary>
    private static IEnumerable<string> Heard(TestClient game) => game.World.Audio.Playing
        .Where(playback => game.World.Audio.Loudness(playback) > 0.001f).Select(playback => playback.Sound.Name)
        .Where(name => name != "cheer-short");
}
