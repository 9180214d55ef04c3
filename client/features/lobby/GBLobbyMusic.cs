using Client.Core;

namespace Client.Features.Lobby;

/// <summary>The song of all menus. It plays as long as this object lives, whichever menu is open.</summary>
public sealed class GBLobbyMusic : BaseSceneBehaviour<ILobbyModuleInternal>
{
    public static readonly End EndEvent = new();

    protected override void ManagedAwake() => SubscribeToEvent<End>(_ => SceneObject.Destroy());

    /// <summary>A match has songs of its own.</summary>
    public sealed record End;
}
