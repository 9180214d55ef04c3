using Client.Core;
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
    private readonly SceneObject _actorLevel = null!;

    [ViewPart]
    private readonly Label _goalText = null!;

    [ViewPart]
    private readonly Label _outText = null!;

    private TaskCompletionSource? _repositionTcs;

    /// <summary>The moment of the animation at which the scorer is heard.</summary>
    [Operation]
    public void PlayOriginAthleteVoiceTagline() => _module.PlayOriginVoiceLine();

    protected override void ManagedAwake()
    {
        _goalCutscene.Hide();
        _ballOutCutscene.Hide();
        SubscribeToEvent<ShowMatchCutsceneEvent>(e => Show(e).Forget());
        SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
    }

    // Whoever waits for the cutscene goes on when the match is left.
    protected override void ManagedCleanup() => _repositionTcs?.TrySetResult();

    private async Task Show(ShowMatchCutsceneEvent e)
    {
        _repositionTcs = e.Tcs;
        _actorName.Text = e.ActorName;
        _goalText.Text = _outText.Text = e.Text;
        _actorLevel.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"{e.ActorLevel}";
        var isGoal = e.TransitionCutsceneType is TransitionCutsceneType.GoalHome or TransitionCutsceneType.GoalAway;
        var cutscene = isGoal ? _goalCutscene : _ballOutCutscene;
        if (cutscene.WorksWithCamera)
        {
            _module.PrepareCamera(e.TransitionCutsceneType);
        }

        try
        {
            await cutscene.Play(e.Actors, e.WinningTeamColor, e.Score);
        }
        finally
        {
            // Whatever became of the picture, the match goes on.
            if (cutscene.WorksWithCamera)
            {
                await _module.Cleanup();
            }

            cutscene.Hide();
            e.Tcs.TrySetResult();
        }
    }
}
