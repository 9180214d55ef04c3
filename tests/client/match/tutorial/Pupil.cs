using System.Numerics;
using Bench.Matches;
using Client.Core.Tools;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Field.Zones;
using Client.Match.Presentation.Missions;
using Client.Match.Selection;
using Scene;
using Scene.Input;

namespace Tests.Client.Match.Tutorial;

/// <summary>Somebody new. Does what the card on the screen asks for, where the pitch is marked, with the key that the card shows.</summary>
internal sealed class Pupil(ClientMatch match) : KeyboardUser(match)
{
    private const int LookSteps = 18;
    private const float NearGoal = 12f;
    private const float NearBall = 1.7f;

    private static readonly Vector2 Goal = new(27f, 0f);

    private readonly IMatchModule _rules = match.Module<IMatchModule>();
    private readonly IMatchActorsModule _actors = match.Module<IMatchActorsModule>();
    private readonly IMatchSelectionModule _selection = match.Module<IMatchSelectionModule>();
    private readonly World _world = match.Game.World;
    private int _steps;

    protected override void Decide()
    {
        if (_steps++ % LookSteps == 0 && _selection.SelectedActor is { } own)
        {
            Obey(_world.All<GBMissionObjective>() is [var card, ..] ? card.MissionType : MatchMissionType.None, own);
        }
    }

    private void Obey(MatchMissionType task, AthleteModel own)
    {
        var place = PlaceOf(own.ID);
        switch (task)
        {
            case MatchMissionType.Move when _world.All<GBFieldZone>() is [var area, ..]:
                Steer(area.Transform.Position.ConvertXZToVector2() - place);
                break;
            case MatchMissionType.PassGrounded:
                Steer(Vector2.Zero);
                Tap(Key.J);
                break;
            default:
                Play(own, place);
                break;
        }
    }

    private void Play(AthleteModel own, Vector2 place)
    {
        if (_rules.GetBallData().HolderID != own.ID)
        {
            var way = _actors.GetBallPositionData().Position.ConvertXZToVector2() - place;
            Steer(way);
            if (way.Length() < NearBall)
            {
                Tap(Key.J);
            }
        }
        else if (_rules.IsKickOffState)
        {
            Tap(Key.J);
        }
        else
        {
            Steer(Goal - place);
            if (Vector2.Distance(Goal, place) < NearGoal)
            {
                Tap(Key.L);
            }
        }
    }
}
