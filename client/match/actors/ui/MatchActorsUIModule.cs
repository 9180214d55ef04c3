using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Input;
using Client.Match.Presentation.Cameras;
using Client.Match.Selection;
using Client.Match.Teams;
using Scene.Rendering;

namespace Client.Match.Actors.Ui;

/// <summary>Says over the pitch whom the user controls, who has the ball and who gets it next.</summary>
[RegisteredAs<IMatchActorsUIModule>]
public sealed class MatchActorsUIModule(BaseClient client)
    : BaseModule<MatchActorsUIData>(client),
        IMatchActorsUIModule,
        IMatchActorsUIModuleInternal,
        IGPEEventsController,
        IMatchStateController,
        IMatchUIVisibilityController
{
    private const float FullStamina = 1f;

    [Neighbour] private readonly IUICameraModule _cameraModule = null!;
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    [Neighbour] private readonly IMatchSelectionModule _selectionModule = null!;
    [Neighbour] private readonly IMatchActorsModule _actorsModule = null!;
    [Neighbour] private readonly IFieldModule _fieldModule = null!;
    [Neighbour] private readonly IMatchInputModule _matchInput = null!;

    public Camera MatchCamera => _cameraModule.Camera;

    public Camera UICamera => _cameraModule.UICamera;

    public Task Setup() => _cameraModule.CreateScreen<GBMatchActorsUIModule>(MatchActorsUIData.ViewAssetName, this);

    public void UpdateStamina(StaminaViewMode mode) => Broadcaster.Broadcast(new UpdateStaminaEvent(mode));

    public void UpdatePointer(string actorId, TeamSide side, int level) =>
        Broadcaster.Broadcast(new UpdatePointerEvent(actorId, side, level));

    public void SetPointerColors(TeamColorData? homeColor, TeamColorData? awayColor) =>
        Broadcaster.Broadcast(new SetPointerColorsEvent(homeColor, awayColor));

    public void HidePointer(TeamSide side) => Broadcaster.Broadcast(new HidePointerEvent(side));

    public void SetOffset(PointerOffsetType type) => Broadcaster.Broadcast(new SetPointerOffsetEvent(type));

    public void CheckStaminaView() => UpdateStamina(_matchInput.IsSprinting() ? StaminaViewMode.Visible : StaminaViewMode.NotVisible);

    public void ShowTarget(string athlete, bool showInFov) =>
        Broadcaster.Broadcast(new SetTargetEvent(athlete, IsEnabled: true, showInFov));

    public void ShowTarget(Vector3 position, bool showInFov) =>
        Broadcaster.Broadcast(new SetStaticTargetEvent(position, IsEnabled: true, showInFov));

    public void DisableTarget() => Broadcaster.Broadcast(new SetTargetEvent(AthleteId: null, IsEnabled: false, ShowInFov: false));

    public string? GetSelectedAthlete() => _selectionModule.SelectedActor?.ID;

    public Vector3 GetAthletePosition(string athleteId)
    {
        var place = _actorsModule.GetPositionData(athleteId);

        // The board already has the athletes who are still to run onto the pitch.
        return place == default && _matchModule.GetAthleteData(athleteId) is { } newcomer
            ? _fieldModule.GetPositionOfTile(newcomer.Cords)
            : place.Position;
    }

    public Vector3 GetAthletePosition(string athleteId, BodyPart part) => _actorsModule.GetBodyPartData(athleteId, part).Position;

    public float GetMaxStamina() => FullStamina;

    public float GetStamina() => GetSelectedAthlete() is { } athlete ? GetStamina(athlete) : 0f;

    public float GetStamina(string athleteId)
    {
        _matchModule.RefreshBoard();
        return _matchModule.GetStamina(athleteId, AthleteStaminaType.Sprint);
    }

    public void OnEventReceived(GPEEventData eventData)
    {
        var isShown = eventData.AthleteID is { } athlete
            && athlete == GetSelectedAthlete()
            && (_matchInput.IsSprinting() || !GetStamina(athlete).EqualsWithTolerance(FullStamina, FloatExtensions.MediumTolerance));
        UpdateStamina(isShown ? StaminaViewMode.Visible : StaminaViewMode.NotVisible);
        SetOffset(isShown ? PointerOffsetType.StaminaOn : PointerOffsetType.Default);
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchEnd)
        {
            Broadcaster.Broadcast(new MatchExitEvent());
        }
        else if (state == MatchState.MatchStart)
        {
            HidePointer(TeamSide.Away);
            UpdateStamina(StaminaViewMode.NotVisible);
        }

        return Task.CompletedTask;
    }

    public void OnShowMatchUI() => Broadcaster.Broadcast(new SetMatchUIVisibilityEvent(IsVisible: true));

    public void OnHideMatchUI() => Broadcaster.Broadcast(new SetMatchUIVisibilityEvent(IsVisible: false));
}
