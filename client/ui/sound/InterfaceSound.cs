using Client.Core;

namespace Client.Ui.Sound;

/// <summary>Sounds of controls that belong to no module. Without a running game, as in the gallery, they are silent.</summary>
public static class InterfaceSound
{
    public static void Play(string? clip)
    {
        if (!string.IsNullOrEmpty(clip))
        {
            GameClient.Instance?.Modules.Find<ISoundPlayerModule>()?.Play(new SimpleEffectDesign { Clip = clip });
        }
    }
}
