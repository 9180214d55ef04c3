using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Missions;

/// <summary>A card for each mission, and a prompt when one has failed.</summary>
public sealed class GBMatchMissionModule : BaseSceneBehaviour<IMatchMissionModuleInternal>
{
    private readonly HashSet<TaskCompletionSource> _open = [];

    [ViewPart("objective")] private readonly List<GBMissionObjective> _objectives = [];
    [ViewPart("failure")] private readonly List<GBMissionFailure> _failures = [];

    public Canvas Canvas => SceneObject.GetComponent<Canvas>()!;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<ShowMissionEvent>(e => Play(e, CardOf(e.MissionType)?.Show()));
        SubscribeToEvent<CompleteMissionEvent>(e => End(e, card => card.Complete()));
        SubscribeToEvent<ClearMissionEvent>(e => End(e, card => card.HideObjective(), e.Immediate));
        SubscribeToEvent<ShowFailurePromptEvent>(e => Play(e, _failures.Find(failure => failure.MissionType == e.MissionType)?.Show()));
        SubscribeToEvent<HideFailurePromptsEvent>(_ => _failures.ForEach(failure => failure.SceneObject.SetActive(false)));
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
    }

    // The lesson must go on, also when nobody sees its cards any more.
    protected override void OnDisable()
    {
        foreach (var source in _open.ToArray())
        {
            source.TrySetResult();
        }

        _open.Clear();
    }

    private GBMissionObjective? CardOf(MatchMissionType type) => _objectives.Find(card => card.MissionType == type);

    private void End(MissionAnimationEvent request, Func<GBMissionObjective, IEnumerator<Wait>> animation, bool isImmediate = false)
    {
        var card = CardOf(request.MissionType);

        // One that nobody sees now must not come back when its mission is over.
        if (isImmediate || card is { IsActiveAndEnabled: false })
        {
            card?.HideImmediate();
            card = null;
        }

        Play(request, card is null ? null : animation(card));
    }

    /// <summary>On this object, not on the card: a card that is switched off takes its routines with it. Hidden, nothing moves.</summary>
    private void Play(MissionAnimationEvent request, IEnumerator<Wait>? animation)
    {
        if (animation is null || !IsActiveAndEnabled)
        {
            request.Source.TrySetResult();
            return;
        }

        _open.Add(request.Source);
        StartRoutine(PlayToEnd());

        IEnumerator<Wait> PlayToEnd()
        {
            yield return Wait.For(animation);
            _open.Remove(request.Source);
            request.Source.TrySetResult();
        }
    }
}
