using Client.Core;
using Client.Core.Animation;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Missions;

/// <summary>A card for each mission, and a prompt when one has failed.</summary>
public sealed class GBMatchMissionModule : BaseSceneBehaviour<IMatchMissionModuleInternal>
{
    [ViewPart("objective")] private readonly List<GBMissionObjective> _objectives = [];
    [ViewPart("failure")] private readonly List<GBMissionFailure> _failures = [];

    public Canvas Canvas => SceneObject.GetComponent<Canvas>()!;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<ShowMissionEvent>(e => Answer(e, CardOf(e.Type)?.Show()));
        SubscribeToEvent<CompleteMissionEvent>(e => End(e, e.MissionType, card => card.Complete()));
        SubscribeToEvent<ClearMissionEvent>(e => End(e, e.MissionType, card => card.HideObjective(), e.Immediate));
        SubscribeToEvent<ShowFailurePromptEvent>(e => Answer(e, _failures.Find(failure => failure.MissionType == e.Type)?.Show()));
        SubscribeToEvent<HideFailurePromptsEvent>(_ => _failures.ForEach(failure => failure.SceneObject.SetActive(false)));
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
    }

    private GBMissionObjective? CardOf(MatchMissionType type) => _objectives.Find(card => card.MissionType == type);

    private void End(
        MissionAnimationEvent request,
        MatchMissionType type,
        Func<GBMissionObjective, IEnumerator<Wait>> animation,
        bool isImmediate = false)
    {
        var card = CardOf(type);

        // A card that is hidden now must not come back when its mission is over.
        if (isImmediate || card is { IsActiveAndEnabled: false })
        {
            card?.HideImmediate();
            card = null;
        }

        Answer(request, card is null ? null : animation(card));
    }

    /// <summary>On this object, not on the card: a card that is switched off takes its routines with it.</summary>
    private void Answer(MissionAnimationEvent request, IEnumerator<Wait>? animation)
    {
        if (animation is null)
        {
            request.Source.TrySetResult();
        }
        else
        {
            this.Play(animation, request.Source);
        }
    }
}
