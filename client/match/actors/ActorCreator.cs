using System.Numerics;
using Client.Core;
using Client.Core.Assets;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Actors.States.Goalkeeper;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Presentation.Cameras;
using Client.Match.Teams;
using Client.Ui.Screens.Instantiation;
using Engine.Board;
using Scene.Objects;
using AthleteRole = Client.Match.Bridge.AthleteRole;

namespace Client.Match.Actors;

/// <summary>Brings athletes and ball onto the pitch, and back to their places whenever play begins anew.</summary>
internal sealed class ActorCreator(BaseClient client, MatchActorsModule module, AthleteActions actions) : ClientPart(client)
{
    // How far outside the picture athletes wait before they run onto the pitch.
    private const float DistanceFromPicture = 5f;

    // Until the athlete is dressed: on a slow computer that takes a few pictures.
    private static readonly Vector3 OutOfSight = new(0f, -100f, 0f);

    private readonly MatchActorsData _moduleData = client.GetRecord<MatchActorsData>();
    private readonly MatchTeamsData _teamsData = client.GetRecord<MatchTeamsData>();
    [Neighbour] private readonly IAssetService _assets = null!;
    [Neighbour] private readonly ISeamlessInstantiatorModule _instantiator = null!;
    [Neighbour] private readonly IAthleteFactory _athleteFactory = null!;
    [Neighbour] private readonly IActionFactory _actionFactory = null!;
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    [Neighbour] private readonly IFieldModule _fieldModule = null!;
    [Neighbour] private readonly IMatchCameraModule _matchCamera = null!;
    [Neighbour] private readonly IMatchActorsUIModule _matchActorsUI = null!;

    private Broadcaster Broadcaster => module.Broadcaster;

    public async Task InitActorsForMatch()
    {
        _moduleData.BallOutPass = (await _assets.NeedAsset<BallOutParams>(MatchActorsData.BallOutParamsName)).MovementData;
        var root = await Create<GBRootActors>(MatchActorsData.MatchRootAssetName);
        root.Initialize(module);
        var ball = await Create<GBMatchBallActor>(MatchActorsData.BallAssetName);
        ball.Initialize(module);
        root.SetBall(ball);
        HideInCutscenes(ball);
        var (homeColors, awayColors) = (GetColorsFor(TeamSide.Home), GetColorsFor(TeamSide.Away));
        var preparations = new List<Task>();
        foreach (var athlete in _matchModule.GetAthletesData().ToArray())
        {
            preparations.Add((await CreateAthlete(athlete, homeColors, awayColors)).PrepareEffects());
        }

        await Task.WhenAll(preparations);
        _matchActorsUI.SetPointerColors(homeColors, awayColors);
        Broadcaster.Broadcast(new InitActorsEvent());
        Broadcaster.Broadcast(new SetActorDebugVisibilityEvent(IsVisible: false));
    }

    /// <summary>Lets athletes run to their places from where the camera does not see them.</summary>
    public async Task IntroduceNewActors(IEnumerable<string> athleteIds)
    {
        var (homeColors, awayColors) = (GetColorsFor(TeamSide.Home), GetColorsFor(TeamSide.Away));
        foreach (var id in athleteIds)
        {
            var athlete = _matchModule.GetAthleteData(id)
                ?? throw new ArgumentException($"Nobody on the board is called '{id}'.", nameof(athleteIds));
            var start = _matchCamera.GetClosestPositionOutsideOfCamera(_fieldModule.GetPositionOfTile(athlete.Cords), DistanceFromPicture);
            var actor = await CreateAthlete(athlete, homeColors, awayColors);
            actor.Transform.Position = start.FlattenY();
            module.Deselect(id);
            Broadcaster.Broadcast(new InitActorEvent(id));
            var run = new AthleteAction(
                MatchActorsData.ActionIDForIntroduced, 1, MatchActorsData.ActionTypeForIntroduced, id, athlete.Cords.ToVector2());
            module.StartAction(_actionFactory.Create(
                MatchActorsData.StateForIntroduced, id, athlete.Cords, _fieldModule.GetClosestTileToPosition(start), run, range: 0f));

            // Also before a kick-off, when all others wait.
            actions.GetCurrentAction(id)!.OverrideConditions = true;
        }

        _matchCamera.FindAthletes();
        _matchActorsUI.SetPointerColors(homeColors, awayColors);
        Broadcaster.Broadcast(new SetActorDebugVisibilityEvent(IsVisible: false));
    }

    /// <summary>All athletes stand where the board has them, and so does the ball.</summary>
    public void RepositionActors()
    {
        foreach (var athlete in _matchModule.GetAthletesData())
        {
            Broadcaster.Broadcast(new RepositionActorEvent(
                _fieldModule.GetPositionOfTile(athlete.Cords).FlattenY(), Turn.Euler(0f, athlete.Rotation, 0f), athlete.ID));
        }

        RepositionBall();
    }

    public void RepositionBall()
    {
        var ball = _matchModule.GetBallData();
        Broadcaster.Broadcast(new RepositionBallEvent(
            _fieldModule.GetPositionOfTile(ball.Cords) + MatchUtils.TileBallOffset, ball.HolderID));
    }

    private async Task<GBMatchAthleteActor> CreateAthlete(
        AthleteModel athlete, TeamColorData? homeColors, TeamColorData? awayColors)
    {
        actions.Register(athlete.ID);
        var actor = await _athleteFactory.CreateCoreAthlete(athlete.TemplateID);
        actor.Transform.Position = OutOfSight;
        actor.SetID(athlete.ID);
        actor.SceneObject.Name = $"{athlete.ID}_{athlete.Side}";
        actor.SetIndicators(await Create<GBActorDirectionVector>(MatchActorsData.DirectionIndicatorAssetName));
        var colors = athlete.Side == TeamSide.Away ? awayColors : homeColors;
        actor.SetVisual(colors, athlete.Side, AthleteViewMode.Gameplay, athlete.Role == AthleteRole.Goalkeeper);
        Broadcaster.Broadcast(new AddActorEvent(athlete.ID, actor));
        actor.Transform.Rotation = Turn.Euler(0f, athlete.Rotation, 0f);
        actor.Transform.Position = _fieldModule.GetPositionOfTile(athlete.Cords).FlattenY();
        actor.Initialize(module);
        HideInCutscenes(actor);
        return actor;
    }

    /// <summary>When its turn has come: two full teams are too much for one step.</summary>
    private async Task<T> Create<T>(string assetName)
        where T : Component => await _instantiator.EnqueueSeamlessInstantiation<T>(assetName)
            ?? throw new FileNotFoundException($"The content has no '{assetName}'.");

    // There, others play their parts.
    private static void HideInCutscenes(Component actor)
    {
        actor.SceneObject.SetLayer(Layers.Athlete);
        actor.SceneObject.GetComponentInChildren<GBAthleteBodyColliders>()?.TakeLayer();
    }

    private TeamColorData? GetColorsFor(TeamSide side)
    {
        if ((_teamsData.Home?.ColorId).IsNullOrEmpty())
        {
            return new TeamColorData();
        }

        var (colors, kit) = side == TeamSide.Home
            ? (_teamsData.HomeTeamsColors, _teamsData.Home.ColorId)
            : (_teamsData.AwayTeamsColors, _teamsData.Away?.ColorId);
        return colors.Find(color => color.ColorId == kit);
    }
}
