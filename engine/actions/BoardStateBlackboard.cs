using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions;

/// <summary>The view of a stop of play. Its events begin with the event of the stop.</summary>
public sealed class BoardStateBlackboard<T> : BoardContextBlackboard
    where T : BoardStateEvent
{
    public BoardStateBlackboard(ConfigSuite configs, TossContext tossContext, BoardData board, T stateEvent)
        : base(configs, board, tossContext)
    {
        StateEvent = stateEvent;
        AddEvent(stateEvent);
    }

    public T StateEvent { get; }

    public List<AthleteData> GetAthletesAround(AthleteData holder, int radius) =>
        [.. Board.Athletes.Values.Where(athlete => athlete.Id != holder.Id && athlete.Cords.DistanceTo(holder.Cords) <= radius)];

    /// <summary>Where an athlete stands once it has left the circle around the holder.</summary>
    public Vector2 PushBack(AthleteData athlete, Vector2 holderCords, int radius)
    {
        var distance = athlete.Cords.DistanceTo(holderCords);

        // An athlete on the very point has no direction to leave in: Normalize gives (0, 0) and it stays.
        return distance > radius
            ? athlete.Cords
            : (athlete.Cords + (athlete.Cords - holderCords).Normalize(radius - distance)).Clamp(MoveZone);
    }

    public List<AthleteData> SortAthletesByDistance(AthleteTeamSide side, Vector2 target) =>
        [.. Board.GetAthletes(side).OrderBy(athlete => athlete.Cords.DistanceTo(target))];

    public void ClearChallenge(ChallengeActionType type) => TossContext.ClearChallenge(type);
}
