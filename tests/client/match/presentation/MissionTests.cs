using System.Numerics;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Match.Field;
using Client.Match.Field.Zones;
using Client.Match.Presentation.Missions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Tutorial;
using Scene.Rendering;

namespace Tests.Client.Match.Presentation;

public sealed class MissionTests
{
    private static readonly AreaData Area = new(new Vector2(3.9f, 10.2f), new Vector2(7.5f, 16.9f));

    [Theory]
    [InlineData(MatchMissionType.Kick, AthleteActionType.ShotLoftedIntent, AthleteActionType.TackleIntent)]
    [InlineData(MatchMissionType.PassGrounded, AthleteActionType.PassGroundedIntent, AthleteActionType.PassLoftedIntent)]
    [InlineData(MatchMissionType.PassLofted, AthleteActionType.PassLoftedIntent)]
    [InlineData(MatchMissionType.Move, AthleteActionType.Run)]
    [InlineData(MatchMissionType.PassGrounded, AthleteActionType.Run, AthleteActionType.PassGroundedIntent)]
    [InlineData(MatchMissionType.None, AthleteActionType.Hold)]
    public void A_mission_is_named_by_what_is_to_be_done(MatchMissionType expected, params AthleteActionType[] actions)
    {
        var mission = new MatchMissionFactory().Create(new ActionToAreaMissionData("holder", [.. actions], Area));

        Assert.Equal(expected, mission.Type);
        Assert.Equal((new(3, 10), new(7, 16)), (Assert.Single(mission.Zones).From, mission.Zones[0].To));
    }

    [Fact]
    public void Each_step_of_a_lesson_ends_when_its_card_has_moved()
    {
        using var game = Begin();
        var missions = game.Module<IMatchMissionModule>();
        var move = new MatchMissionFactory().Create(new ActionToAreaMissionData("holder", [AthleteActionType.Run], Area));

        game.Complete(() => missions.StartMission(move));
        Assert.True(IsShown(game, MatchMissionType.Move));
        Assert.NotEmpty(game.World.All<GroundMark>());

        game.Complete(missions.CompleteAll);
        Assert.True(IsShown(game, MatchMissionType.Move));
        game.Step();
        Assert.Empty(game.World.All<GroundMark>());

        game.Complete(() => missions.Clear(immediate: false));
        Assert.False(IsShown(game, MatchMissionType.Move));
        game.Complete(() => missions.ShowFailurePrompt(MatchMissionType.Tackle));
    }

    [Fact]
    public void What_is_done_leaves_the_pitch_and_does_not_come_back_with_the_interface()
    {
        using var game = Begin();
        var (missions, matchUI) = (game.Module<IMatchMissionModule>(), game.Root.Controllers.Get<IMatchUIVisibilityController>());
        var move = new MatchMissionFactory().Create(new ActionToAreaMissionData("holder", [AthleteActionType.Run], Area));
        game.Complete(() => missions.StartMission(move));

        game.Do(() => missions.UpdateMission(MatchMissionType.Tackle, 1));
        game.Step();
        Assert.NotEmpty(game.World.All<GroundMark>());
        game.Do(() => missions.UpdateMission(MatchMissionType.Move, 1));
        game.Step();
        Assert.Empty(game.World.All<GroundMark>());

        game.Do(matchUI.OnHideMatchUI);
        game.Complete(missions.CompleteAll);
        game.Do(matchUI.OnShowMatchUI);
        Assert.False(IsShown(game, MatchMissionType.Move));
    }

    [Fact]
    public void A_card_that_is_just_going_does_not_come_back_with_the_interface()
    {
        using var game = Begin();
        var (missions, matchUI) = (game.Module<IMatchMissionModule>(), game.Root.Controllers.Get<IMatchUIVisibilityController>());
        game.Complete(() => missions.StartMission(new MatchMissionData(MatchMissionType.Tackle, [])));

        game.Do(() => _ = missions.Clear(immediate: false));
        game.Step(2);
        game.Do(matchUI.OnHideMatchUI);
        game.Step(2);
        game.Do(matchUI.OnShowMatchUI);

        Assert.False(IsShown(game, MatchMissionType.Tackle));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_lesson_waits_for_a_card_that_nobody_sees(bool isHidden)
    {
        using var game = Begin();
        var missions = game.Module<IMatchMissionModule>();
        Task showing = null!;
        game.Do(() => showing = missions.StartMission(new MatchMissionData(MatchMissionType.Tackle, [])));
        game.Step(2);
        game.Do(isHidden ? game.Root.Controllers.Get<IMatchUIVisibilityController>().OnHideMatchUI : missions.Destroy);

        game.Until(() => showing.IsCompletedSuccessfully);
        game.Complete(() => missions.StartMission(new MatchMissionData(MatchMissionType.None, [])));
        game.Complete(missions.CompleteAll);
        game.Complete(() => missions.Clear(immediate: false));
    }

    private static TestClient Begin()
    {
        var game = new TestClient().UntilStarted();
        game.Do(game.Module<ILobbyModule>().CloseLobby);
        game.Complete(() => game.Module<IFieldModule>().CreateField(null));
        game.Complete(game.Module<IFieldZoneModule>().Setup);
        game.Complete(game.Module<IMatchMissionModule>().Setup);
        return game;
    }

    private static bool IsShown(TestClient game, MatchMissionType type) =>
        game.World.All<GBMissionObjective>().Any(card => card.MissionType == type);

}
