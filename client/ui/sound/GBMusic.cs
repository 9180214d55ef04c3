using Scene.Views;

namespace Client.Ui.Sound;

/// <summary>Lasts until it is stopped. Then what played before comes back.</summary>
public sealed class GBMusic : GBBaseSound
{
    /// <summary>The name of a sound in the content.</summary>
    [ViewSetting] private readonly string _clip = string.Empty;

    public override void Play() => Play(new SimpleMusicDesign { Clip = _clip });
}
