using System.Globalization;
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
    [ViewPart]
    private readonly TransitionCutscene _goalCutscene = null!;

    [ViewPart]
    private readonly TransitionCutscene _ballOutCutscene = null!;

    [ViewPart]
    private readonly Label _actorName = null!;

    [ViewPart]
    private readonly Label _goalText = null!;

    /// <summary>The moment of the animation at which the scorer is heard.</summary>
    [Operation]
    public void PlayOriginAthleteVoiceTagline() => _module.PlayOriginVoiceLine();

    protected override void ManagedAwake()
    {
        foreach (var cutscene in (TransitionCutscene[])[_goalCutscene, _ballOutCutscene])
        {
            cutscene.Hide();
            cutscene.SkipButton?.Clicked += () => End().Forget();
        }

        SubscribeToEvent<ShowMatchCutsceneEvent>(Show);
        SubscribeToEvent<DestroyGoalCutsceneEvent>(_ => SceneObject.Destroy());
        SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
    }

    /// <summary>What a goal is worth can be read off the score.</summary>
    private static string Describe(ShowMatchCutsceneEvent goal)
    {
        var score = Array.ConvertAll(goal.Score.Split(" - "), side => int.Parse(side, CultureInfo.InvariantCulture));
        var lead = goal.TransitionCutsceneType == TransitionCutsceneType.GoalHome ? score[0] - score[1] : score[1] - score[0];
        return (score.Sum(), lead) switch
        {
            // A lesson that wants something else has begun anew.
            (0, _) => "But not what was asked for",
            (1, _) => "First goal of the match",
            (_, 0) => "All level again",
            (_, 1) => "That is the lead",
            (_, > 1) => "Further ahead",
            _ => "Back in the match",
        };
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
        TransitionCutsceneType.GoalHome or TransitionCutsceneType.GoalAway => _goalCutscene,
        TransitionCutsceneType.OutHome or TransitionCutsceneType.OutAway => _ballOutCutscene,
        _ => throw new ArgumentOutOfRangeException(nameof(cutsceneType), cutsceneType, message: null),
    };

    private IEnumerator<Wait> Run(TransitionCutscene cutscene, ShowMatchCutsceneEvent e)
    {
        yield return Wait.Seconds(cutscene.StartDelay);
        if (e.Actor is { } actor)
        {
            _actorName.Text = e.ActorName;
            _goalText.Text = Describe(e);
            cutscene.Show([new CutsceneActor(actor, e.CustomActorScale) { GoalClip = e.GoalClip }]);
        }
        else
        {
            cutscene.Show([]);
        }

        if (cutscene.WorksWithCamera)
        {
            _module.PrepareCamera(e.TransitionCutsceneType);
        }

        yield return Wait.For(cutscene.WaitForEnd());
        if (cutscene.WorksWithCamera)
        {
            yield return AnimatorExtensions.WaitForTask(End());
        }

        cutscene.Hide();
    }

    /// <summary>Also for whoever skips the rest. The view goes with it, and then the match goes on.</summary>
    private async Task End()
    {
        await _module.KeepPicture();
        if (this.IsAlive())
        {
            _module.Cleanup().Forget();
        }
    }
}
