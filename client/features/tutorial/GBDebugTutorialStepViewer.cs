using System.Globalization;
using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Tutorial;

/// <summary>Shows what a lesson waits for, as a help to write lessons. The record "tutorial" switches it on.</summary>
public sealed class GBDebugTutorialStepViewer : BaseSceneBehaviour<ITutorialModuleInternal>
{
    [ViewPart] private readonly Label _stepCounterLabel = null!;
    [ViewPart] private readonly Label _stepNameLabel = null!;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetTutorialStepViewerVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<UpdateTutorialStepViewerEvent>(e =>
        {
            _stepCounterLabel.Text = e.StepIndex.ToString(CultureInfo.InvariantCulture);
            _stepNameLabel.Text = e.GroupName;
        });
        SubscribeToEvent<TutorialEndEvent>(_ => SceneObject.Destroy());
    }
}
