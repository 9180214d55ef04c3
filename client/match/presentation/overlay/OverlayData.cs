using Client.Core.Records;
using Newtonsoft.Json;
using Scene;

namespace Client.Match.Presentation.Overlay;

public enum OverlayState
{
    /// <summary>There is no overlay yet.</summary>
    Undefined = 0,
    Initialized = 1,
    Offense = 2,
    Defense = 3,

    /// <summary>Closed, and the player has just seen where to open it again.</summary>
    Hint = 4,
}

public enum OverlayViewElement
{
    Undefined = 0,
    HelpButton = 1,
    OffenseMap = 2,
    DefenseMap = 3,
    Curtain = 4,
    ButtonHints = 5,
}

public sealed record UpdateOverlayViewEvent(OverlayViewElement Element, bool Visible);

public sealed record CloseOverlayEvent;

public sealed class OverlayData : BaseDataRecord
{
    public const string MatchOverlayAssetName = "Match Overlay";

    public static readonly Color Transparent = new(1f, 1f, 1f, 0f);

    /// <summary>In seconds.</summary>
    [JsonProperty("help_blink_duration")]
    public float HelpBlinkDuration { get; private set; }

    /// <summary>Whether the player has asked for help in this match.</summary>
    public bool ShouldBeDisplayed { get; set; }

    public override string GetJSONName() => "overlay";
}
