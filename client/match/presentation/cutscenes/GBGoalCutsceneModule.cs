using Client.Core;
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
        SubscribeToEvent<ShowMatchCutsceneEvent>(Show);
        SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
    }

    // Whoever waits for the cutscene goes on when the match is left.
    protected override void ManagedCleanup() => _repositionTcs?.TrySetResult();

    private void Show(ShowMatchCutsceneEvent e)
    {
        try
        {
            Play(CutsceneFor(e.TransitionCutsceneType), e).Forget();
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

    private async Task Play(TransitionCutscene cutscene, ShowMatchCutsceneEvent e)
    {
        _repositionTcs = e.Tcs;
        _actorName.Text = e.ActorName;
        _goalText.Text = _outText.Text = e.Text;
        _actorLevel.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"{e.ActorLevel}";
        if (cutscene.WorksWithCamera)
        {
            _module.PrepareCamera(e.TransitionCutsceneType);
        }

        try
        {
            await cutscene.Play(e);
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
