using Scene.Animation;
using Scene.Assets;

namespace Client.Match.Presentation.Cameras.Views;

/// <summary>The content's table of views for actions. The record only carries it: no camera asks for them yet.</summary>
public sealed class ActionViewsDataSO : IAsset<ActionViewsDataSO>
{
    public static string Folder => "match";

    public static string Extension => ".json";

    /// <summary>Switches all of them off.</summary>
    public bool UseActionView { get; init; } = true;

    public IReadOnlyList<LabelToActionViewData> AllActionViewsData { get; init; } = [];

    /// <summary>For actions without a view of their own.</summary>
    public ActionViewData DefaultViewData { get; init; } = new();

    /// <summary>Seconds of the way back from any of them.</summary>
    public float CancelTransitionDuration { get; init; } = 1f;

    public Curve CancelRotationEase { get; init; } = Curve.Linear(0f, 1f);

    /// <summary>Seconds before it.</summary>
    public float CancelDelay { get; init; }

    public static ActionViewsDataSO Read(AssetFile file) => file.ReadJson<ActionViewsDataSO>();
}
