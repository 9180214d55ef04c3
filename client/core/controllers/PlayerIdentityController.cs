namespace Client.Core.Controllers;

/// <summary>The player has a name and a flag.</summary>
public interface IPlayerIdentityController
{
    void OnPlayerIdentityCreated(PlayerIdentityCreatedData data);
}

/// <param name="FlagSprite">The picture of the player's flag.</param>
/// <param name="PlayerNickname">The player's name.</param>
public sealed record PlayerIdentityCreatedData(string? FlagSprite, string PlayerNickname);

[RegisteredAs<IPlayerIdentityController>]
public sealed class PlayerIdentityController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IPlayerIdentityController>(modules), IPlayerIdentityController
{
    public void OnPlayerIdentityCreated(PlayerIdentityCreatedData data) => CallEach(module => module.OnPlayerIdentityCreated(data));
}
