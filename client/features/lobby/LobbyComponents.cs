using System.Runtime.Serialization;
using Client.Features.Season.Inbox;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json;

namespace Client.Features.Lobby;

/// <summary>What the player owns of each currency.</summary>
public interface IBalance
{
    Currency? Energy { get; }

    Currency? Gems { get; }

    Currency? Stars { get; }
}

public sealed class LobbyBalanceData : ComponentData, IBalance
{
    public Currency? Energy { get; init; }

    public Currency? Gems { get; init; }

    public Currency? Stars { get; init; }
}

/// <summary>The bar of a screen on which the server does not describe the balances by themselves.</summary>
public abstract class TopBarData : ComponentData, IBalance
{
    [JsonProperty("balance")]
    public LobbyBalanceData Inventory { get; private set; } = new();

    Currency? IBalance.Energy => Inventory.Energy;

    Currency? IBalance.Gems => Inventory.Gems;

    Currency? IBalance.Stars => Inventory.Stars;
}

public sealed record Currency(int Amount);

/// <summary>How much there is to see behind an icon.</summary>
public sealed record Badge(int Amount);

/// <param name="Rank">From which rank on something is open to the player.</param>
public sealed record UnlockData(int Rank);

/// <summary>The icon of the shop.</summary>
public sealed class SettingsComponentData : ComponentData
{
    public Badge? Badge { get; init; }
}

public sealed class FreeEnergyComponentData : ComponentData
{
    public int Cap { get; init; }

    public int Amount { get; init; }

    public DateTime RefillsIn { get; init; }
}

/// <summary>The way to another screen.</summary>
public class SceneIconComponentData : ComponentData
{
    public string? Scene { get; init; }

    public Badge? Badge { get; init; }

    /// <summary>Without it, the screen is open.</summary>
    public UnlockData? Unlock { get; init; }

    public bool IsVisible { get; init; } = true;
}

public sealed class TournamentIconComponentData : SceneIconComponentData
{
    public string? Mode { get; init; }

    public TournamentIconStatus? Status { get; init; }

    public DateTime StartAt { get; init; }

    public DateTime EndAt { get; init; }

    /// <summary>What the last tournament has brought still lies in the inbox.</summary>
    public bool IsPrizeWaiting => Scene == InboxData.JsonName;
}

public enum TournamentStatusType
{
    [EnumMember(Value = "locked")]
    Locked = 0,

    [EnumMember(Value = "not-eligible")]
    NotEligible = 1,

    [EnumMember(Value = "not-in-prizes")]
    NotInPrizes = 2,

    [EnumMember(Value = "in-prizes")]
    InPrizes = 3,
}

public sealed record TournamentIconStatus(TournamentStatusType Type, int EligibilityPoints, int Threshold, int Place);

public sealed record PoOfferData(string? TemplateId, DateTime EndsAt);

public sealed class PoLobbyButtonComponentData : ComponentData
{
    public PoOfferData? Offer { get; init; }
}

public sealed class RankUpPromptComponentData : ComponentData
{
    public DateTime EndsIn { get; init; }
}

public sealed class RegisterPromptComponentData : ComponentData;

public sealed class InboxPromptComponentData : ComponentData
{
    public int Messages { get; init; }
}

public sealed class UserIdentityComponentData : ComponentData
{
    public string? Name { get; init; }

    [JsonProperty("flag")]
    public string? FlagCombinedId { get; init; }

    public int Rank { get; init; }
}
