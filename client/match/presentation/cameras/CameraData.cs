using Client.Core.Records;
using Client.Match.Presentation.Cameras.Views;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Scene.Rendering;

namespace Client.Match.Presentation.Cameras;

public sealed class CameraData : BaseDataRecord
{
    public const string JsonName = "camera";
    public const string UICameraPath = "UI Camera";
    public const string ActionViewsDataPath = "Modules/Camera/ActionViewsData";

    /// <summary>For an action that has no id.</summary>
    public const string UndefinedActionViewLabelKey = "undefined_action_view";

    /// <summary>Ends the current view.</summary>
    public const string ActionViewResetKey = "action_view_reset";

    private ActionViewsDataSO _actionConfig = new() { UseActionView = false };

    /// <summary>The lowest screen first.</summary>
    [JsonProperty("screen_order", ItemConverterType = typeof(StringEnumConverter), ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ScreenRenderOrderTag>? ScreenOrder { get; private set; }

    public CameraForUI? UICamera { get; set; }

    public Camera Camera { get; set; } = null!;

    public bool MustUseActionView => _actionConfig.UseActionView;

    public float CancelDelay => _actionConfig.CancelDelay;

    public override string GetJSONName() => JsonName;

    public void SetActionViewDataDictionary(ActionViewsDataSO data) => _actionConfig = data;

    /// <summary>The first view of that label, or none.</summary>
    public ActionViewData? GetActionViewDataFromLabel(string? label)
    {
        if (string.IsNullOrWhiteSpace(label))
        {
            return null;
        }

        var name = label.ToLowerInvariant();
        return _actionConfig.AllActionViewsData
            .FirstOrDefault(view => view.Label.Equals(name, StringComparison.OrdinalIgnoreCase) || view.Aliases?.Contains(name) == true)
            ?.ActionViewData;
    }

    public ActionViewData GetDefaultActionView() => _actionConfig.DefaultViewData;
}
