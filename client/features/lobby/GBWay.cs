using Client.Core;
using Client.Ui.Widgets.Components;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>
/// A button that leads to another screen. What waits there stands on its badge, and as long as the player's rank does not open it, there
/// is a lock. Without anything behind it, and as long as the server does not want to show it, the button is not there.
/// </summary>
public class GBWay : BaseSceneBehaviour<ILobbyModuleInternal>
{
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly States? _state;
    [ViewPart] private readonly BadgeBehaviour? _badge;
    [ViewPart] private readonly Label? _unlockRank;

    public LobbyButtons To { get; set; }

    /// <summary>Which of the server's components tells about it. Without that, the button is not there.</summary>
    public string Type { get; set; } = string.Empty;

    /// <summary>For what the server only mentions when something waits there.</summary>
    public bool IsAlwaysThere { get; set; }

    protected override void ManagedAwake()
    {
        SceneObject.SetActive(_module.IsOpen(To));
        _button.Clicked += () => _module.OnButtonClicked(To);
        SubscribeToEvent<PopulateComponentEvent>(e => Populate(e.Components.FirstOrDefault(component => component.Type == Type)));
    }

    private void Populate(ComponentData? data)
    {
        var unlock = (data as SceneIconComponentData)?.Unlock;
        var isMissing = data is null && Type.Length > 0 && !IsAlwaysThere;
        SceneObject.SetActive(_module.IsOpen(To) && !isMissing && data is not SceneIconComponentData { IsVisible: false });
        _badge?.Populate(data switch
        {
            SceneIconComponentData icon => icon.Badge,
            SettingsComponentData shop => shop.Badge,
            InboxPromptComponentData inbox => new Badge(inbox.Messages),
            _ => null,
        });
        _unlockRank?.Text = $"RANK {unlock?.Rank}";
        _button.IsInteractable = unlock is null;
        _state?.Show(unlock is null ? "open" : "locked");
    }
}

public sealed class GBLobbyDrillzButtonComponent : GBWay;
