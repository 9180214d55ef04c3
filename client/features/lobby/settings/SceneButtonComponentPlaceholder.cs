using Client.Ui.Screens;
using Client.Ui.Sound;
using Client.Ui.Widgets.Components;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.Settings;

public sealed class SettingsComponentParent : ComponentParentBehaviour<ISettingsModuleInternal>;

/// <summary>The way to a room, with what waits there. As long as the player's rank does not open it, a press says when it will be.</summary>
public sealed class SceneButtonComponentPlaceholder : ComponentPlaceholder<ISettingsModuleInternal>
{
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly BadgeBehaviour _badge = null!;
    [ViewPart] private readonly BriefMessage _unlockAtContainer = null!;
    [ViewPart] private readonly Label _unlockAtLabel = null!;

    /// <summary>What the server calls the room.</summary>
    [ViewSetting] private readonly string _sceneType = string.Empty;
    private bool _isLocked;

    /// <summary>The player has pressed it, and its room is open.</summary>
    public event Action? Clicked;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _button.Clicked += () =>
        {
            if (_isLocked)
            {
                _unlockAtContainer.Show();
                InterfaceSound.Refuse();
            }
            else
            {
                Clicked?.Invoke();
            }
        };
    }

    protected override void Populate(ComponentData? data)
    {
        if (data is not SceneIconComponentData icon || icon.Scene != _sceneType)
        {
            return;
        }

        _isLocked = icon.Unlock is not null;
        SceneObject.SetActive(icon.IsVisible || _isLocked);
        _state.Show(_isLocked ? "locked" : "open");
        _badge.Populate(icon.Badge);
        _unlockAtLabel.Text = $"UNLOCK AT RANK {icon.Unlock?.Rank}";
    }
}
