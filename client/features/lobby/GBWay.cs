using Client.Core;
using Client.Core.Tools;
using Client.Ui.Widgets.Components;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>On a button that leads out of the lobby.</summary>
public interface ILobbyWay
{
    LobbyButtons To { get; }
}

/// <summary>A button that leads to another screen. What waits there stands on its badge.</summary>
public class GBWay : BaseSceneBehaviour<ILobbyModuleInternal>, ILobbyWay
{
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly BadgeBehaviour? _badge;

    public LobbyButtons To { get; set; }

    /// <summary>Which of the server's components tells about it. Without that, the button is not there.</summary>
    public string Type { get; set; } = string.Empty;

    protected override void ManagedAwake()
    {
        _button.Clicked += () => _module.OnButtonClicked(To);
        if (Type.Length > 0)
        {
            SubscribeToEvent<PopulateComponentEvent>(e => Populate(e.Components.FirstOrDefault(component => component.Type == Type)));
        }
    }

    protected virtual void Populate(ComponentData? data)
    {
        if (data is null)
        {
            SceneObject.SetActive(false);
        }
        else if (data is SceneIconComponentData way)
        {
            SceneObject.SetActive(way.IsVisible);
        }

        _badge?.Populate(data switch
        {
            SceneIconComponentData icon => icon.Badge,
            SettingsComponentData shop => shop.Badge,
            _ => null,
        });
    }
}

/// <summary>Until the player's rank opens it, there is a lock.</summary>
public sealed class GBLobbyDrillzButtonComponent : GBWay
{
    [ViewSetting] private readonly string _format = "UNLOCK <color=#FFE300>RANK {0}";
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Label _unlockRank = null!;

    protected override void Populate(ComponentData? data)
    {
        base.Populate(data);
        var unlock = (data as SceneIconComponentData)?.Unlock;
        _state.Show(unlock is null ? "open" : "locked");
        _unlockRank.Text = unlock is null ? string.Empty : _format.Format(unlock.Rank);
    }
}
