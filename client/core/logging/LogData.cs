/*
 * Defines the categories that callers hand to LogService, each a label with its colour.
 * LogService.LogInternal puts both in front of the message, but only where the engine log shows
 * categories; elsewhere the category is dropped and the name of the calling class is written
 * instead.
 */
namespace Client.Core.Logging;

/// <summary>A category of the developer log.</summary>
/// <param name="Type">The label in front of a line.</param>
/// <param name="Color">The label's colour: red, green and blue as six hexadecimal digits.</param>
public sealed record LogData(string Type, string Color)
{
    /// <summary>
    /// The colour has no leading hash because LogInternal adds it: 7ED957 is written as #7ED957.
    /// </summary>
    public static readonly LogData Match = new("Match", "7ED957");
    public static readonly LogData Meta = new("Meta", "F2C94C");
    public static readonly LogData Mock = new("Mock", "BDBDBD");
    /// <summary>
    /// The label, not the field's name, reaches the log, so these lines start with Net and a search
    /// for Network would miss the label.
    /// </summary>
    public static readonly LogData Network = new("Net", "56CCF2");
    public static readonly LogData Camera = new("Cam", "BB6BD9");
    public static readonly LogData Anim = new("Anim", "F2994A");
    public static readonly LogData Analytics = new("Analytics", "2D9CDB");
    public static readonly LogData Singular = new("Singular", "9B51E0");
    public static readonly LogData Assets = new("Assets", "6FCF97");
    public static readonly LogData Flow = new("Flow", "2F80ED");
    public static readonly LogData Account = new("Account", "EB5757");
    public static readonly LogData Loading = new("Loading", "E0E0E0");
    public static readonly LogData Tutorial = new("Tutorial", "FFB703");
    public static readonly LogData Billing = new("Billing", "27AE60");
    public static readonly LogData PushNotifications = new("Push Notifications", "FF70A6");
    public static readonly LogData AutomatedTesting = new("Automated Testing", "8D99AE");
    public static readonly LogData Cutscene = new("Cutscene", "FF9770");
    public static readonly LogData GoldenMoment = new("Golden Moment", "FFD670");
}
