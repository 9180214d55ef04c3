/*
 * Shapes the body of a JSON-RPC call. WebData contributes id and version, and this base adds the
 * method's name and its parameters. A subclass names its method through one of the constants in
 * Methods and fills Parameters in its constructor. ServerRequest then carries the object to
 * ServerModule, which turns it into JSON as the body unless the caller passes another one.
 */
using Newtonsoft.Json;

namespace Client.Server;

/// <summary>One call: a class for each method of the server, whose constructor fills the named parameters.</summary>
public abstract class PayloadData : WebData
{
    /// <summary>
    /// Goes out as "method", and ServerModule also puts it in front of the crash report when an
    /// exchange throws.
    /// </summary>
    [JsonProperty("method")]
    public abstract string MethodName { get; }

    /// <summary>
    /// Starts empty instead of null, so a constructor can add entries at once. There is no setter:
    /// the entries may change, the dictionary itself stays.
    /// </summary>
    [JsonProperty("params")]
    public Dictionary<string, object?> Parameters { get; } = [];

    /// <summary>What the server calls them. A number at the end tells a method from an older one.</summary>
    protected static class Methods
    {
        public const string GenerateDeviceToken = "generateDeviceToken";
        public const string CreateEmailOtp = "createEmailOtp";
        public const string LoginWithEmail = "loginWithEmail";
        /// <summary>
        /// The text travels, not the constant's name, and here the two differ: the name lacks the
        /// 2. Renaming a constant changes nothing for the server, while changing its text calls
        /// another method.
        /// </summary>
        public const string CreateSession = "createSession2";
        public const string LoginWithIdentifiers = "loginWithIdentifiers2";
        public const string UpdateUserConsent = "updateUserConsent";

        public const string GetScene = "getScene";
        public const string GetAthleteScene = "getAthleteScene";
        public const string UpdateProfile = "updateProfile";
        public const string GetRankStatus = "getRankStatus";
        public const string MarkPersonalOfferAsSeen = "markPersonalOfferAsSeen";
        public const string MarkNewItemsAsSeen = "markNewItemsAsSeen";

        public const string GetGpeSettings = "getGpeSettings";
        public const string InitMatch = "initMatch";
        public const string InitPracticeMatch = "initPracticeMatch";
        public const string GetActiveMatch = "getActiveMatch3";
        public const string CommitMatchEvents = "commitMatchEvents";
        public const string TerminateMatch = "terminateMatch";
        public const string GetMatchSummary = "getMatchSummary2";

        public const string GetAthletesCatalog = "getAthletesCatalog";
        public const string GetAthletesByPid = "getAthletesByPid2";
        public const string GetSkills = "getSkills";
        public const string EquipAthleteSkill = "equipAthleteSkill2";
        public const string QuickEquipAthleteSkill = "quickEquipAthleteSkill";
        public const string UpgradeAthlete = "upgradeAthlete";
        public const string UpgradeAthleteSkill = "upgradeAthleteSkill";
        public const string EquipAthleteSkin = "equipAthleteSkin";
        public const string AssignToLineup = "assignToLineup";
        public const string SwapLineupPositions = "swapLineupPositions";

        public const string MakeInGamePurchase = "makeInGamePurchase";
        public const string CreatePurchase = "createPurchase";
        public const string ValidatePurchase = "validatePurchase";
        public const string ClaimAllPrizes = "claimAllPrizes";
        public const string ClaimPrizes = "claimPrizes";
        public const string ClaimPrizesInMatchSummaryScene = "claimPrizesInMatchSummaryScene";
    }
}
