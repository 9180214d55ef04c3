using Client.Core;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Input;
using Client.Match.Presentation.Highlight;
using Client.Match.Selection;
using Engine.Actions.Tutorial;
using Engine.Board;
using Engine.Board.Tutorial;

namespace Client.Match.Tutorial;

/// <summary>Gives the player the buttons of a chapter, and points to where they are needed.</summary>
internal sealed class ChapterRules(BaseClient client) : ClientPart(client)
{
    [Neighbour] private readonly IMatchInputModule _input = null!;
    [Neighbour] private readonly IRangeHighlightModule _highlights = null!;
    [Neighbour] private readonly IMatchActorsUIModule _marks = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IActionConverter _buttons = null!;

    /// <summary>Until the player knows what to do next.</summary>
    public void LeaveOnlyRunning(TutorialUIData chapter, bool playMoveShow)
    {
        _input.SetAllButtonsEnabled(areEnabled: false, isImmediate: true);
        _highlights.AllowAll(false);
        if (chapter.Controls.Exists(control => control.ActionType == AthleteActionType.Run))
        {
            _highlights.AllowHighlight(InputButtonType.Move, isAllowed: true);
            _input.SetButtonEnabled(InputButtonType.Move, isEnabled: true, isImmediate: !playMoveShow);
        }
    }

    public void ShowButtons(TutorialNewChapterEvent chapter)
    {
        foreach (var control in chapter.UI.Controls.Where(control => control.ActionType != AthleteActionType.Run))
        {
            var button = control.ActionType.ToButtonType();
            _highlights.AllowHighlight(button, control is { AllowHighlight: true, Disabled: false });
            _input.SetButtonEnabled(button, !control.Disabled, isImmediate: false);
        }

        ShowSkills(areAllowed: !chapter.UI.HideSkills, chapter.InitialAthleteToSelect);
    }

    public void ShowMarkers(TutorialNewChapterEvent chapter)
    {
        if (chapter.Markers?.Exists(marker => marker is InputButtonMarkerData) != true)
        {
            _marks.DisableTarget();
        }

        foreach (var marker in chapter.Markers ?? [])
        {
            switch (marker)
            {
                case AthletesTutorialMarkerData { Athletes: var athletes }:
                    if (athletes.Find(athlete => athlete != _selection.SelectedActor?.ID) is not { } other)
                    {
                        _marks.DisableTarget();
                        return;
                    }

                    _marks.ShowTarget(other, marker.ShowInFOV);
                    break;
                case TileTutorialMarkerData { Tile: var tile }:
                    _marks.ShowTarget(_field.GetPositionOfTile(tile.ToVector2Int()), marker.ShowInFOV);
                    break;
                case GateTutorialMarkerData { Side: var side }:
                    var goal = side == AthleteTeamSide.Away ? FieldAnchorType.AwayGoal : FieldAnchorType.HomeGoal;
                    _marks.ShowTarget(_field.GetFieldAnchor(goal).Position, marker.ShowInFOV);
                    break;
                case InputButtonMarkerData { ActionId: var action }:
                    _input.SetButtonHighlight(_buttons.ToButtonType(action), ButtonHighlightType.Blink);
                    break;
            }
        }
    }

    /// <param name="areAllowed">Whether the chapter has any.</param>
    /// <param name="athleteId">Whose they are; "holder" stands for the athlete with the ball.</param>
    private void ShowSkills(bool areAllowed, string? athleteId)
    {
        _highlights.AllowHighlight(InputButtonType.SkillButtonDefensive, areAllowed);
        _highlights.AllowHighlight(InputButtonType.SkillButtonOffensive, areAllowed);
        _input.AllowSkillsDisplay(areAllowed);
        var id = athleteId == "holder" ? _match.GetBallData().HolderID : athleteId;
        if (areAllowed && id is not null && _match.GetAthleteData(id) is { Skills.Count: > 0 })
        {
            _input.SetButtonEnabled(InputButtonType.SkillButtonOffensive, isEnabled: true, isImmediate: true);
            _input.SetButtonEnabled(InputButtonType.SkillButtonDefensive, isEnabled: true, isImmediate: true);
        }
    }
}
