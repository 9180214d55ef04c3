using Client.Ui.Widgets.Components;
using Newtonsoft.Json.Linq;

namespace Client.Features.Lobby;

/// <summary>What stands around the athlete in the lobby.</summary>
public sealed class LobbyComponentParser() : ComponentParser(
    new Dictionary<string, Type>
    {
        ["personalOfferIcon"] = typeof(PoLobbyButtonComponentData),
        ["balanceBar"] = typeof(LobbyBalanceData),
        ["shopIcon"] = typeof(SettingsComponentData),
        ["freeEnergy"] = typeof(FreeEnergyComponentData),
        ["tournamentIcon"] = typeof(TournamentIconComponentData),
        ["ranksIcon"] = typeof(SceneIconComponentData),
        ["teamIcon"] = typeof(SceneIconComponentData),
        ["drillzIcon"] = typeof(SceneIconComponentData),
        ["seasonPassIcon"] = typeof(SceneIconComponentData),
        ["time-to-rank-up-prompt"] = typeof(RankUpPromptComponentData),
        ["incentivize-register-prompt"] = typeof(RegisterPromptComponentData),
        ["inbox-msg-prompt"] = typeof(InboxPromptComponentData),
        ["userIdentity"] = typeof(UserIdentityComponentData),
    },
    "topBar.balance",
    "topBar.shopIcon",
    "userIdentity",
    "freeEnergy",
    "sideBar.ranksIcon",
    "sideBar.teamIcon",
    "sideBar.tournamentIcon",
    "sideBar.personalOfferIcon",
    "sideBar.drillzIcon",
    "sideBar.seasonPassIcon")
{
    protected override bool IsWhole(JObject components) =>
        components["topBar"] is JObject && components["sideBar"] is JObject && components["prompts"] is JArray;
}

/// <summary>For screens on which nothing but the balances stands at a fixed place.</summary>
public class BalanceParser() : ComponentParser(
    new Dictionary<string, Type> { ["balanceBar"] = typeof(LobbyBalanceData) }, "topBar.balance");
