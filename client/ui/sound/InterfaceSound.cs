using Client.Core;
using Client.Core.Tools;

namespace Client.Ui.Sound;

/// <summary>Sounds of controls that belong to no module. Without a running game, as in the gallery, they are silent.</summary>
public static class InterfaceSound
{
    private static readonly SoundDesign Refusal = new() { Clip = "knock", PitchRange = (0.7f, 0.7f) };

    public static void Play(string? clip)
    {
        if (!clip.IsNullOrEmpty())
        {
            Play(new SimpleEffectDesign { Clip = clip });
        }
    }

    /// <summary>Something was pressed that cannot be done now.</summary>
    public static void Refuse() => Play(Refusal);

    /// <summary>One of many soft clicks while something fills or counts; they rise to its end.</summary>
    /// <param name="share">How much of it is done, from 0 to 1.</param>
    public static void Count(float share) =>
        Play(new SoundDesign { Clip = "click", Volume = 0.35f, PitchRange = (1f + (share / 2f), 1f + (share / 2f)) });

    private static void Play(IDesignSound design) => BaseClient.Instance?.Modules.Find<ISoundPlayerModule>()?.Play(design);
}
