using Client.Core;
using Client.Ui.Components;
using Client.Ui.Sound;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>
/// A button of the lobby or the settings that leads to another screen. What waits there stands on its badge, and as long as the player's
/// rank does not open it, there is a lock. Without anything behind it, and as long as the server does not want to show it, the button is
/// not there. One that can say when it opens is there already, and does so when it is pressed.
/// </summary>
public sealed class GBWay : BaseSceneBehaviour<IWays>
{
    [ViewPart] private readonly Badge? _badge;
    [ViewPart] private readonly Label? _unlockRank;
    [ViewPart] private readonly UnlockHint? _unlockAtContainer;
    [ViewPart] private readonly Label? _unlockAtLabel;
    private bool _isLocked;

    public LobbyButtons To { get; set; }

    /// <summary>Which of the server's components tells about it. Without that, the button is not there.</summary>
    public string Type { get; set; } = string.Empty;

    /// <summary>For what the server only mentions when something waits there.</summary>
    public bool IsAlwaysThere { get; set; }

    protected override void ManagedAwake()
    {
        SceneObject.SetActive(_module.IsOpen(To));
        SceneObject.GetComponent<Button>()!.Clicked += () =>
        {
            if (_isLocked)
            {
                _unlockAtContainer?.Show();
                InterfaceSound.Refuse();
            }
            else
            {
                _module.OnButtonClicked(To);
            }
        };
        SubscribeToEvent<PopulateComponentEvent>(e => Populate(e.Components.FirstOrDefault(component => component.Type == Type)));
    }

    private void Populate(ComponentData? data)
    {
        var unlock = (data as SceneIconComponentData)?.Unlock;
        _isLocked = unlock is not null;
        var saysWhen = _isLocked && _unlockAtContainer is not null;
        var isMissing = data is null && Type.Length > 0 && !IsAlwaysThere;
        SceneObject.SetActive(_module.IsOpen(To) && !isMissing && (saysWhen || data is not SceneIconComponentData { IsVisible: false }));
        _badge?.Count = data switch
        {
            SceneIconComponentData icon => icon.Badge?.Amount ?? 0,
            SettingsComponentData shop => shop.Badge?.Amount ?? 0,
            InboxPromptComponentData inbox => inbox.Messages,
            _ => 0,
        };
        _unlockRank?.Text = $"RANK {unlock?.Rank}";
        _unlockAtLabel?.Text = $"UNLOCK AT RANK {unlock?.Rank}";
        SceneObject.GetComponent<Button>()!.IsInteractable = !_isLocked || saysWhen;
        SceneObject.GetComponent<States>()?.Show(_isLocked ? "locked" : "open");
    }
}
