using Client.Core;
using Scene.Widgets;

namespace Client.Features.Settings;

/// <summary>Opens the settings over whichever screen it stands on.</summary>
public sealed class GBSettingsButton : BaseSelfInjectedSceneBehaviour<ISettingsModule, ISettingsModule>
{
    protected override void ManagedAwake() => SceneObject.GetComponent<Button>()!.Clicked += () => _module.Open().Forget();
}
