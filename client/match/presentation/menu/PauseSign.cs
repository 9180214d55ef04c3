using Client.Core;
using Client.Platform;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Menu;

/// <summary>Says why a match stands still, and that it is about to go on. Nothing in it may need a step: there is none.</summary>
public sealed class PauseSign : Component
{
    [ViewPart] private readonly States _pause = null!;
    private GameHost? _host;

    protected override void Awake()
    {
        _host = BaseClient.Instance?.Settings.Host;
        if (_host is not null)
        {
            _host.FocusChanged += Show;
            _host.PauseChanged += Show;
        }
    }

    protected override void OnDestroy()
    {
        if (_host is not null)
        {
            _host.FocusChanged -= Show;
            _host.PauseChanged -= Show;
        }
    }

    private void Show(bool isOther) => _pause.Show(!_host!.IsPaused ? "none" : _host.HasFocus ? "back" : "away");
}
