using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.Settings;

/// <summary>
/// The rooms in which something may wait, and one step further a section. The button that opens them hangs over all menus, and they are
/// hidden until they are wanted.
/// </summary>
public sealed class GBSettingsScreen : BaseSceneBehaviour<ISettingsModuleInternal>
{
    [ViewPart] private readonly SceneObject _screenCanvas = null!;
    [ViewPart("screenCanvas")] private readonly Animator _animator = null!;
    [ViewPart("screenCanvas")] private readonly CanvasGroup _group = null!;
    [ViewPart] private readonly Button _backgroundButton = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly SceneObject _menu = null!;
    [ViewPart] private readonly SceneButtonComponentPlaceholder _inboxButton = null!;
    [ViewPart] private readonly SceneButtonComponentPlaceholder _drillzButton = null!;
    [ViewPart] private readonly SceneButtonComponentPlaceholder _questsButton = null!;
    [ViewPart] private readonly Button _profileButton = null!;
    [ViewPart("closeSectionButton")] private readonly List<Button> _closeSectionButtons = [];

    /// <summary>Each opens the section at its own place in the list.</summary>
    [ViewPart("openSectionButton")] private readonly List<Button> _openSectionButtons = [];
    [ViewPart("section")] private readonly List<GBSection> _sections = [];
    [ViewPart] private readonly Button _menuLoginButton = null!;
    private bool _areSettingsOpen;
    private bool _isSectionOpen;
    private bool _isLoginHidden;

    /// <summary>It has gone.</summary>
    [Operation]
    public void OnCloseAnimationFinished() => _screenCanvas.SetActive(false);

    protected override void ManagedAwake()
    {
        _backButton.Clicked += Close;
        _closeSectionButtons.ForEach(button => button.Clicked += Close);
        _backgroundButton.Clicked += Close;
        foreach (var (button, section) in _openSectionButtons.Zip(_sections))
        {
            button.Clicked += () => Show(section);
        }

        _menuLoginButton.Clicked += _module.SwitchToLogin;
        _inboxButton.Clicked += () => _module.SettingsButtonClicked(SettingsButtonType.Inbox);
        _drillzButton.Clicked += () => _module.SettingsButtonClicked(SettingsButtonType.Drillz);
        _questsButton.Clicked += () => _module.SettingsButtonClicked(SettingsButtonType.Quest);
        _profileButton.Clicked += () => _module.SettingsButtonClicked(SettingsButtonType.Profile);
        SubscribeToEvent<OpenSettingScreenEvent>(_ => Open());
        SubscribeToEvent<CloseSettingsScreenEvent>(_ => CloseScreen());
        SubscribeToEvent<SetLoginButtonActiveEvent>(e =>
        {
            _isLoginHidden = !e.IsActive;
            ShowLogin();
        });
        _screenCanvas.SetActive(false);
    }

    private void Open()
    {
        if (_areSettingsOpen)
        {
            return;
        }

        _areSettingsOpen = true;
        Show(section: null);
        ShowLogin();
        SetUsable(isUsable: true);
        _screenCanvas.SetActive(true);
        _animator.Play("Show");
    }

    /// <summary>One step after the other: from the section to the menu, and from there out.</summary>
    private void Close()
    {
        if (_isSectionOpen)
        {
            Show(section: null);
        }
        else
        {
            CloseScreen();
        }
    }

    private void CloseScreen()
    {
        if (_areSettingsOpen)
        {
            _areSettingsOpen = false;
            SetUsable(isUsable: false);
            _animator.SetTrigger("Hide");
        }
    }

    /// <param name="section">None for the menu.</param>
    private void Show(GBSection? section)
    {
        _isSectionOpen = section is not null;
        _menu.SetActive(!_isSectionOpen);
        _sections.ForEach(other => other.CloseSection());
        section?.OpenSection();
    }

    private void SetUsable(bool isUsable) => _group.SetUsable(isUsable);

    private void ShowLogin() => _menuLoginButton.SceneObject.SetActive(!_isLoginHidden && _module.GetEmailAddress is null);
}
