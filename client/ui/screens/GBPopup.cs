using Client.Core;
using Scene.Views;

namespace Client.Ui.Screens;

/// <summary>A popup with a module to ask. It comes and goes as its <see cref="InnerPopup"/> does, which stands beside it.</summary>
public abstract class GBPopup<TModule> : BaseSceneBehaviour<TModule>
    where TModule : class
{
    [ViewPart] private readonly InnerPopup _innerPopup = null!;

    public bool IsOpen => _innerPopup.IsOpen;

    public void CloseWindow() => _innerPopup.Hide();

    protected void Open() => _innerPopup.Show();

    /// <inheritdoc cref="InnerPopup.Closing"/>
    protected virtual void OnClosing()
    {
    }

    /// <inheritdoc cref="InnerPopup.Hidden"/>
    protected virtual void OnHidden()
    {
    }

    protected override void ManagedAwake()
    {
        _innerPopup.Closing += OnClosing;
        _innerPopup.Hidden += OnHidden;
    }
}
