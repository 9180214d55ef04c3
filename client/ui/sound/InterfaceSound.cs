using Client.Core;

namespace Client.Ui.Sound;

/// <summary>Sounds of controls that belong to no module. Without a running game, as in the gallery, they are silent.</summary>
public static class InterfaceSound
{
    private static readonly SoundDesign Refusal = new() { Clip = "knock", PitchRange = (0.7f, 0.7f) };

    public static void Play(string? clip)
    {
        if (!string.IsNullOrEmpty(clip))
        {
            Play(new SimpleEffectDesign { Clip = clip });
        }
    }

    /// <summary>Something was pressed that cannot be done now.</summary>
    public static void Refuse() => Play(Refusal);

    private static void Play(IDesignSound design) => BaseClient.Instance?.Modules.Find<ISoundPlayerModule>()?.Play(design);
}
