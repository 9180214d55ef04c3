using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Server.Session;

/// <summary>The screen of a game that is too old: it leads to the new one.</summary>
public sealed class GBGotoUrlModule : BaseSceneBehaviour<ISessionModuleInternal>
{
    [ViewPart] private readonly Button _updateButton = null!;

    public string? Url { get; set; }

    protected override void ManagedAwake() => _updateButton.Clicked += Open;

    private void Open() => _module.OpenUrl(Url);
}
