using Client.Core.Records;
using Client.Match.Presentation.Cameras.Views;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Scene.Animation;
using Scene.Rendering;

namespace Client.Match.Presentation.Cameras;

public sealed class CameraData : BaseDataRecord
{
    public const string JsonName = "camera";
    public const string UICameraPath = "Modules/Camera/UI Camera";
    public const string ActionViewsDataPath = "Modules/Camera/ActionViewsData";

    /// <summary>For an action that has no id.</summary>
    public const string UndefinedActionViewLabelKey = "undefined_action_view";

    /// <summary>Ends the current view.</summary>
    public const string ActionViewResetKey = "action_view_reset";

    private ActionViewsDataSO _actionConfig = new() { UseActionView = false };

    // How far a free camera may go, in units of the world.
    [JsonProperty]
    public float LeftBounds { get; private set; } = -30f;

    [JsonProperty]
    public float RightBounds { get; private set; } = 120f;

    [JsonProperty]
    public float TopBounds { get; private set; } = 40f;

    [JsonProperty]
    public float BottomBounds { get; private set; } = -25f;

    // How fast it does so.
    [JsonProperty]
    public float HorizontalMoveSpeed { get; private set; } = 1f;

    [JsonProperty]
    public float VerticalMoveSpeed { get; private set; } = 1f;

    [JsonProperty]
    public float SmoothTime { get; private set; } = 8f;

    [JsonProperty]
    public float ZoomSpeed { get; private set; } = 10f;

    [JsonProperty]
    public float SwipeMoveSpeed { get; private set; } = 50f;

    [JsonProperty("shouldKeepZoomOut")]
    public bool? ShouldKeepZoomOut { get; private set; } = false;

    [JsonProperty]
    public bool ShouldFollowOrigin { get; private set; }

    // How it comes close to a shot.
    [JsonProperty]
    public bool IsShootView { get; private set; }

    /// <summary>In seconds.</summary>
    [JsonProperty]
    public float ShootViewCloseUpDelay { get; private set; } = 0.5f;

    [JsonProperty]
    public float ShootViewCameraMoveSpeedMultiplier { get; private set; } = 50f;

    /// <summary>A window with a smaller share of width to height counts as narrow.</summary>
    [JsonProperty]
    public float NarrowRes { get; private set; } = 1.6666666f;

    /// <summary>How many degrees more a narrow window sees.</summary>
    [JsonProperty]
    public float AdditionalFOVInNarrowRes { get; private set; } = 17f;

    /// <summary>The lowest screen first.</summary>
    [JsonProperty("screen_order", ItemConverterType = typeof(StringEnumConverter))]
    public List<ScreenRenderOrderTag>? ScreenOrder { get; private set; }

    public CameraForUI? UICamera { get; set; }

    public Camera Camera { get; set; } = null!;

    public bool MustUseActionView => _actionConfig.UseActionView;

    public float CancelActionViewDuration => _actionConfig.CancelTransitionDuration;

    public Curve CancelActionViewEaseCurve => _actionConfig.CancelRotationEase;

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
