using Client.Core.Tools;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Selection;

namespace Tests.Client.Match.Selection;

public sealed class MatchSelectionTests
{
    [Fact]
    public void Whoever_is_robbed_of_the_ball_and_down_does_not_keep_the_control()
    {
        using var match = new PlayedMatch(playsItself: true);
        var selection = match.Game.Module<IMatchSelectionModule>();
        string? victim = null;
        match.Game.Until(() =>
        {
            var holder = match.Match.GetBallData().HolderID;
            victim = holder == selection.SelectedActor!.ID ? holder : victim;
            return victim != null
                && match.Pitch.GetCurrentState(victim) == ActionState.DefendBall
                && match.Match.GetAthleteData(holder ?? victim)!.Side == TeamSide.Away;
        });

        Assert.NotEqual(victim, selection.SelectedActor!.ID);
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
