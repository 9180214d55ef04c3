using Client.Ui.Widgets;

namespace Client.Features.Missions;

/// <summary>A whole chapter as one card.</summary>
public sealed class SagaGroupedMissionsWidget : FlexWidget;
