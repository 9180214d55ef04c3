using Client.Core;
using Client.Core.Animation;
using Client.Core.Logging;
using Client.Match.Field;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>The cutscenes between two kick-offs. Both sides share them; the colours tell who it is.</summary>
public sealed class GBGoalCutsceneModule : BaseSceneBehaviour<IGoalCutsceneModuleInternal>
{
    [ViewPart] private readonly TransitionCutscene _homeGoalCutscene = null!;
    [ViewPart] private readonly TransitionCutscene _homeBallOutCutscene = null!;
    [ViewPart] private readonly Label _actorName = null!;

    /// <summary>The moment of the animation at which the scorer is heard.</summary>
    [Operation]
    public void PlayOriginAthleteVoiceTagline() => _module.PlayOriginVoiceLine();

    protected override void ManagedAwake()
    {
        foreach (var cutscene in (TransitionCutscene[])[_homeGoalCutscene, _homeBallOutCutscene])
        {
            cutscene.Hide();
            cutscene.SkipButton?.Clicked += cutscene.Hide;
        }

        SubscribeToEvent<ShowMatchCutsceneEvent>(Show);
        SubscribeToEvent<DestroyGoalCutsceneEvent>(_ => SceneObject.Destroy());
        SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
    }

    private void Show(ShowMatchCutsceneEvent e)
    {
        try
        {
            var cutscene = CutsceneFor(e.TransitionCutsceneType);
            cutscene.Populate(e);
            this.Play(Run(cutscene, e), e.Tcs);
        }
        catch (ArgumentOutOfRangeException failure)
        {
            LogService.LogError($"Failed to run cutscene: {failure.Message}");
            e.Tcs.TrySetResult();
        }
    }

    private TransitionCutscene CutsceneFor(TransitionCutsceneType cutsceneType) => cutsceneType switch
    {
        TransitionCutsceneType.GoalHome or TransitionCutsceneType.GoalAway => _homeGoalCutscene,
        TransitionCutsceneType.OutHome or TransitionCutsceneType.OutAway => _homeBallOutCutscene,
        _ => throw new ArgumentOutOfRangeException(nameof(cutsceneType), cutsceneType, message: null),
    };

    private IEnumerator<Wait> Run(TransitionCutscene cutscene, ShowMatchCutsceneEvent e)
    {
        yield return Wait.Seconds(cutscene.StartDelay);
        _actorName.Text = e.ActorName;
        cutscene.Show(e.Actor is { } actor ? [new CutsceneActor(actor, e.CustomActorScale) { GoalClip = e.GoalClip }] : []);
        if (cutscene.WorksWithCamera)
        {
            _module.PrepareCamera(e.TransitionCutsceneType);
        }

        // Hidden by whoever skips it, it ends at once.
        yield return Wait.For(cutscene.WaitForEnd());
        cutscene.Hide();
        if (cutscene.WorksWithCamera)
        {
            _module.Cleanup().Forget();
        }
    }
}
