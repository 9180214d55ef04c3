using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Ui.Screens.Errors;

public sealed class ErrorUIData : BaseDataRecord
{
    public const string NoInternetConnection = "ErrorPopups/view_NoInternetConnection";
    public const string SomethingWentWrong = "ErrorPopups/view_SomethingWentWrong";
    public const string CannotSave = "ErrorPopups/view_CannotSave";
    public const string MatchRefused = "ErrorPopups/view_MatchRefused";
    public const string NoMatchSummary = "ErrorPopups/view_NoMatchSummary";
    public const string SomethingWrongLobbyEnterMatch = "ErrorPopups/view_SomethingWrongLobbyPopup_EnterMatch";
    public const string NotEnoughEnergy = "GetMoreEnergyPopUpV1";

    /// <summary>In seconds.</summary>
    [JsonProperty("something_wrong_error_timeout")]
    public float SomethingWrongErrorTimeout { get; private set; } = 20f;

    public override string GetJSONName() => "errorUI";
}
