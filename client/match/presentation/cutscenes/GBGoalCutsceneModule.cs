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

    private LastPicture _lastPicture = null!;
    private bool _isSkipped;

    /// <summary>The moment of the animation at which the scorer is heard.</summary>
    [Operation]
    public void PlayOriginAthleteVoiceTagline() => _module.PlayOriginVoiceLine();

    protected override void ManagedAwake()
    {
        _lastPicture = new LastPicture(this, _module.KeepPicture);
        foreach (var cutscene in (TransitionCutscene[])[_homeGoalCutscene, _homeBallOutCutscene])
        {
            cutscene.Hide();
            cutscene.SkipButton?.Clicked += () => _isSkipped = true;
        }

        SubscribeToEvent<ShowMatchCutsceneEvent>(Show);
        SubscribeToEvent<DestroyGoalCutsceneEvent>(_ => SceneObject.Destroy());
        SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
    }

    protected override void ManagedCleanup() => _lastPicture.Dispose();

    private void Show(ShowMatchCutsceneEvent e)
    {
        try
        {
            var cutscene = CutsceneFor(e.TransitionCutsceneType);
            cutscene.Populate(e);
            this.Play(Run(cutscene, e), e.Tcs);
        }
        catch (Exception failure)
        {
            // Without a scene, play still goes on.
            LogService.LogError($"Failed to run cutscene: {failure.Message}");
            e.Tcs.TrySetResult();
            throw;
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
        _isSkipped = false;
        yield return Wait.Seconds(cutscene.StartDelay);
        _actorName.Text = e.ActorName;
        cutscene.Show(e.Actor is { } actor ? [new CutsceneActor(actor, e.CustomActorScale) { GoalClip = e.GoalClip }] : []);
        if (cutscene.WorksWithCamera)
        {
            _module.PrepareCamera(e.TransitionCutsceneType);
        }

        var end = this.Play(cutscene.WaitForEnd());
        yield return Wait.Until(() => _isSkipped || end.IsCompleted);
        if (!cutscene.WorksWithCamera)
        {
            cutscene.Hide();
            yield break;
        }

        yield return Wait.For(_lastPicture.Keep());
        cutscene.Hide();
        _module.Cleanup().Forget();
    }
}
