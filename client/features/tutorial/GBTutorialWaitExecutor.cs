using Client.Core;
using Scene.Objects;
using Scene.Time;

namespace Client.Features.Tutorial;

/// <summary>Measures a lesson's waits. It is there for exactly as long as its lesson.</summary>
public sealed class GBTutorialWaitExecutor : BaseSceneBehaviour<ITutorialModuleInternal>
{
    protected override void ManagedAwake()
    {
        SubscribeToEvent<WaitForSecondsEvent>(e => StartRoutine(Count(e.Seconds, TutorialEventTriggerCondition.WaitForSeconds)));
        SubscribeToEvent<WaitForFramesEvent>(e =>
            StartRoutine(Count(e.Frames * (float)GameTime.StepSeconds, TutorialEventTriggerCondition.WaitForFrames)));
        SubscribeToEvent<TutorialEndEvent>(_ => SceneObject.Destroy());
    }

    private IEnumerator<Wait> Count(float seconds, TutorialEventTriggerCondition condition)
    {
        yield return Wait.Seconds(seconds);
        _module.TriggerWaitEventsGroup(condition);
    }
}
