using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Timers;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match.Actors;
using Client.Match.Actors.Parameters;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Presentation.Cameras;
using Client.Match.Selection;
using Scene.Rendering;

namespace Client.Match.Input;

/// <summary>Decides which controls the user needs at the moment, and passes on what is done with them.</summary>
[RegisteredAs<IMatchInputModule>]
public sealed class MatchInputModule(BaseClient client)
    : BaseModule<MatchInputData>(client),
        IMatchInputModule,
        IMatchInputModuleInternal,
        IMatchStateController,
        IGPEEventsController,
        IMatchUIVisibilityController
{
    [Neighbour] private readonly IPlayerActionModule _player = null!;
    [Neighbour] private readonly IUICameraModule _cameras = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    [Neighbour] private readonly ISkillsDataProvider _skills = null!;
    [Neighbour] private readonly IStateParametersProvider _parameters = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IMatchActorsUIModule _markers = null!;
    [Neighbour] private readonly ISkillStateModule _skillStates = null!;
    [Neighbour] private readonly IMatchInputController _listeners = null!;

    public Vector2 MoveInput => _moduleData.MoveInput;

    public Camera MatchCamera => _cameras.Camera;

    public Camera UICamera => _cameras.UICamera;

    public float StayAtMaxSeconds => _moduleData.IntensityDelayAfterFill;

    public float InputDelay => _moduleData.MoveInputDelay;

    public float SprintBurstSeconds => _moduleData.SprintBurst;

    private float Now => (float)_client.World.Time.Elapsed;

    public Task Setup() => _cameras.CreateScreen<GBMatchInputModule>(MatchInputData.PrefabName, this);

    public void SetButtonEnabled(InputButtonType button, bool isEnabled, bool isImmediate) =>
        Broadcaster.Broadcast(new SetButtonEnabledEvent(button, isEnabled, isImmediate));

    public void SetAllButtonsEnabled(bool areEnabled, bool isImmediate) =>
        Broadcaster.Broadcast(new SetAllButtonsEnabledEvent(areEnabled, isImmediate));

    public void SetButtonHighlight(InputButtonType button, ButtonHighlightType highlight) =>
        Broadcaster.Broadcast(new SetInputHighlightEvent(button, highlight));

    public void SetAllHighlights(ButtonHighlightType highlight)
    {
        foreach (var button in Enum.GetValues<InputButtonType>())
        {
            SetButtonHighlight(button, highlight);
        }
    }

    public void SetVisibility(bool isVisible) => Broadcaster.Broadcast(new SetInputPanelVisibilityEvent(isVisible));

    public bool IsSprinting()
    {
        var request = new GetIsSprintingEvent();
        Broadcaster.Broadcast(request);
        return request.Result;
    }

    public void AllowSkillsDisplay(bool isAllowed)
    {
        _moduleData.ShouldDisplaySkills = isAllowed;
        SetButtonEnabled(InputButtonType.SkillButtonOffensive, isAllowed, isImmediate: true);
        SetButtonEnabled(InputButtonType.SkillButtonDefensive, isAllowed, isImmediate: true);
        SetState(_moduleData.CurrentMatchInputState);
    }

    public void SetState(MatchInputState state)
    {
        _moduleData.CurrentMatchInputState = state;
        Broadcaster.Broadcast(FindSkills(_selection.SelectedActor));
        Broadcaster.Broadcast(new SetInputPanelEvent(state, AreActionButtonsNeeded(), _match.IsKickOffState));
    }

    public void HandleDirection(Vector2 direction)
    {
        if (!IsZero(direction))
        {
            _actors.SetDirectionVector(direction);
        }
    }

    public void PassClicked(float pressSeconds, Vector2 direction)
    {
        HandleDirection(direction);
        _player.Pass(pressSeconds);
        _listeners.OnInput(InputButtonType.Pass);
    }

    public void LobClicked(float pressSeconds, Vector2 direction)
    {
        HandleDirection(direction);
        _player.Lob(pressSeconds);
    }

    public void KickClicked(float pressSeconds, Vector2 direction)
    {
        HandleDirection(direction);
        _player.Kick(pressSeconds);
    }

    public void SwitchClicked()
    {
        if (Now - _moduleData.LastSwitchPressTime >= _moduleData.SwitchCooldown)
        {
            _moduleData.LastSwitchPressTime = Now;
            _player.Switch();
        }
    }

    public void TackleClicked() => _player.Tackle();

    public void SlidingTackleClicked(Vector2 direction) => _player.SlidingTackle();

    public void OffensiveSkillClicked(string skillId, Vector2 direction) => UseSkill(skillId, direction);

    public void DefensiveSkillClicked(string skillId, Vector2 direction) => UseSkill(skillId, direction);

    public void HandleMove(Vector2 direction, bool isSprintActive)
    {
        _moduleData.MoveInput = direction;
        if (IsZero(direction))
        {
            _player.Stop();
        }
        else
        {
            _player.Move(direction, isSprintActive);
        }
    }

    public void HandleSprint(Vector2 direction, float holdDuration) => _player.Sprint(direction, holdDuration);

    public void HandleAutoSteal(float holdDuration)
    {
        if (!_match.IsBallLoose && !_match.IsBallInTransition && !_match.IsKickOffState)
        {
            _player.HandleAutoSteal(holdDuration);
        }
    }

    public bool HandleMoveSkill(Vector2 direction) => _player.HandleMoveSkill(direction);

    public string? GetSelectedAthlete() => _selection.SelectedActor?.ID;

    public Vector3 GetAthletePosition(string athleteId) => _actors.GetPositionData(athleteId).Position;

    public void UpdateStaminaView(StaminaViewMode mode) => _markers.UpdateStamina(mode);

    public float GetMaxIntensity(InputButtonType button) =>
        button == InputButtonType.Tackle ? _moduleData.TackleIntensityMaxDuration : _moduleData.IntensityMaxDuration;

    public bool CanShowSlider(InputButtonType button) => button != InputButtonType.Tackle;

    public bool ShouldStartIntensity(InputButtonType button) => button != InputButtonType.Kick || !IsKickOffState();

    public bool IsKickOffState() => _match.IsKickOffState;

    public bool SprintRequested(Vector2 direction) =>
        // A stick at rest never sprints, whatever the setting says.
        !IsZero(direction) && direction.Length().EqualsWithTolerance(_moduleData.JoystickSprintMinInput, FloatExtensions.MediumTolerance);

    public bool TryGetSkillTimer(string skillId, [NotNullWhen(true)] out KORVUTimer? timer) =>
        _skillStates.TryGetSkillTimer(skillId, out timer);

    public void OnEventReceived(GPEEventData eventData)
    {
        if (eventData.Type is not (GPEeventType.SwitchSelection or GPEeventType.BallPossessionChanged))
        {
            return;
        }

        if (!IsSprinting())
        {
            _markers.UpdateStamina(StaminaViewMode.HideWhenFull);
        }

        var hasBall = _selection.HasBall;
        SetState(hasBall ? MatchInputState.Offence : MatchInputState.Defense);
        if (!hasBall)
        {
            _markers.SetOffset(PointerOffsetType.Default);
        }
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchCompleted)
        {
            Broadcaster.Broadcast(new MatchExitEvent());
        }

        return Task.CompletedTask;
    }

    public void OnShowMatchUI() => SetVisibility(true);

    public void OnHideMatchUI() => SetVisibility(false);

    private static bool IsZero(Vector2 direction) => direction.LengthSquared() < 1e-10f;

    private void UseSkill(string skillId, Vector2 direction)
    {
        HandleDirection(direction);
        _player.HandleSkill(skillId);
    }

    /// <summary>Not while the ball flies between two of the user's athletes: its receiver decides which buttons are needed.</summary>
    private bool AreActionButtonsNeeded()
    {
        var isOpponents = IsAway(_match.GetBallData().HolderID) || IsAway(_actors.GetBallReceiver());
        return isOpponents || !_match.IsBallInTransition;

        bool IsAway(string? athleteId) => athleteId is not null && _match.GetAthleteData(athleteId)?.Side == TeamSide.Away;
    }

    private UpdateSkillsButtonsEvent FindSkills(AthleteModel? athlete)
    {
        SkillButtonViewData? offensive = null;
        SkillButtonViewData? defensive = null;
        if (athlete is null || !_moduleData.ShouldDisplaySkills)
        {
            return new UpdateSkillsButtonsEvent(offensive, defensive);
        }

        foreach (var skill in athlete.Skills)
        {
            if (_skills.GetSkillData(skill.Id) is not { IsPassive: false } data)
            {
                continue;
            }

            var look = _parameters.GetParametersFor(skill.Id);
            var button = new SkillButtonViewData(data.Id, data.Category, look?.SkillIcon, look?.SkillButtonEffect);
            switch (data.Category)
            {
                case SkillCategory.Pass or SkillCategory.Shot or SkillCategory.Move:
                    offensive = button;
                    break;
                case SkillCategory.Tackle:
                    defensive = button;
                    break;
            }
        }

        return new UpdateSkillsButtonsEvent(offensive, defensive);
    }
}
