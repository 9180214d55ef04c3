using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Selection;
using Scene.Input;

namespace Tests.Client.Match.Selection;

public sealed class MatchSelectionTests
{
    [Fact]
    public void The_opponent_with_the_ball_stays_marked_when_the_user_switches()
    {
        using var match = new PlayedMatch();
        match.Tap(Key.J);
        match.Game.Until(() => match.Match.IsFreePlay && match.Match.GetAthleteData(match.Holder ?? string.Empty)?.Side == TeamSide.Away);
        var mark = match.Game.World.All<GBAthleteMarks>()
            .Single(marks => marks.AthleteId == match.Holder).SceneObject.Find("ballPossessedVfx")!;
        Assert.True(mark.IsActive);

        match.Game.Do(() => match.Game.Module<IMatchSelectionModule>().Switch(isAutomatic: false));

        Assert.True(mark.IsActive);
    }

    [Fact]
    public void The_user_gets_whoever_is_near_the_ball_but_never_the_goalkeeper()
    {
        using var match = new PlayedMatch();
        var selection = match.Game.Module<IMatchSelectionModule>();
        var home = match.Match.GetAthletesData().Where(athlete => athlete.Side == TeamSide.Home).ToList();
        var keeper = home.Single(athlete => athlete.Role == AthleteRole.Goalkeeper);
        home.Remove(keeper);
        var ball = match.Match.GetBallData().Cords;
        Place(keeper, 0);
        Place(home[0], 9);
        Place(home[1], 4);
        Place(home[2], 4);
        Place(home[3], 12);
        Place(home[4], 20);

        match.Game.Do(selection.SelectClosestToBall);
        Assert.Equal(home[1].ID, selection.SelectedActor!.ID); // The first of two equals.

        // Automatically only to somebody nearer, by hand also to somebody as near.
        match.Game.Do(() => selection.Switch(isAutomatic: true));
        Assert.Equal(home[1].ID, selection.SelectedActor!.ID);
        match.Game.Do(() => selection.Switch(isAutomatic: false));
        Assert.Equal(home[2].ID, selection.SelectedActor!.ID);

        void Place(AthleteModel athlete, int tilesFromBall) =>
            match.Match.UpdateAthletePosition(athlete.ID, ball + new Vector2Int(tilesFromBall, 0), rotation: 0);
    }
}
