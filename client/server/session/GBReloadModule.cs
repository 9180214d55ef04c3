using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Server.Session;

/// <summary>The screen for times of maintenance: there is nothing to do but to come back later.</summary>
public sealed class GBReloadModule : BaseSceneBehaviour<ICanQuit>
{
    [ViewPart] private readonly Button _okButton = null!;

    protected override void ManagedAwake() => _okButton.Clicked += _module.QuitApplication;
}
