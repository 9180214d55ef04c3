using Client.Core;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match.Setup;
using Client.Match.Timer;
using Engine.Board;

namespace Client.Match.Bridge;

/// <summary>
/// Keeps the client's copy of the board. Figures and ball write their places into it; what the engine has changed comes back only when
/// the copy is made anew.
/// </summary>
internal sealed class MatchBoard(BaseClient client) : ClientPart(client)
{
    [Neighbour] private readonly IEngineHandler _engine = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;
    [Neighbour] private readonly IGPEEventsController _events = null!;
    private readonly BoardDataFactory _factory = new();

    private readonly Dictionary<TeamSide, AthleteModel> _lastBallOwners = [];

    // Whose copy the model is.
    private BoardData? _source;

    public BoardModel Model { get; private set; } = new([], new BallModel(), BoardState.KickOff);

    public AthleteModel? LastBallOwner
    {
        get;
        private set
        {
            field = value;
            if (value is not null)
            {
                _lastBallOwners[value.Side] = value;
            }
        }
    }

    public void Start(BoardData board)
    {
        _lastBallOwners.Clear();
        (_source, Model) = (board, _factory.CreateBoardModel(board));
        LastBallOwner = Find(Model.Ball.HolderID);
    }

    public AthleteModel FindLastBallOwner(TeamSide side) => _lastBallOwners.GetValueOrDefault(side)
        ?? Model.Athletes.Where(athlete => athlete.Side == side).OrderBy(athlete => athlete.Role).First();

    public AthleteModel? Find(string? id) => id is null ? null : Model.Athletes.Find(athlete => athlete.ID == id);

    public BoardTimeViewData TimeView() => _factory.CreateGPEBoardData(Model, _timer.ElapsedSeconds);

    public void UpdateAthletePosition(string id, Vector2Int tile, int rotation)
    {
        if (Find(id) is not { } athlete)
        {
            return;
        }

        if (Model.Ball.HolderID == id)
        {
            Model.Ball.Cords = tile;
        }

        athlete.Cords = tile;
        athlete.Rotation = rotation;
    }

    public void UpdateBallPosition(Vector2Int tile)
    {
        if (Model.Ball.HolderID.IsNullOrEmpty())
        {
            Model.Ball.Cords = tile;
        }
    }

    /// <summary>The engine takes the places of the pitch, the pitch takes everything else of the engine.</summary>
    public void Refresh()
    {
        // A lesson that begins anew has another board: there it is the pitch that has to follow.
        if (_source == _engine.Control.Board)
        {
            _source.UpdateEntities(TimeView());
        }

        TakeOver();
    }

    public void TakeOver()
    {
        var board = _engine.Control.Board;
        Model = _factory.CreateBoardModel(board);
        if (_source != board)
        {
            // The holder of a new board counts as the last owner. Otherwise a pass back to the last owner of the old one would be no news.
            (_source, LastBallOwner) = (board, Find(Model.Ball.HolderID));
        }
    }

    /// <summary>Takes over who has the ball, and says so when that is news. A loose ball is told each time.</summary>
    public void UpdateBall()
    {
        var holder = _engine.Control.Board.Ball.HolderId;
        if (holder is null || holder != Model.Ball.HolderID)
        {
            Model.Ball.HolderID = holder;
            _events.OnEventReceived(new GPEEventData(GPEeventType.BallPossessionChanged, holder));
        }
    }

    /// <summary>The athlete who brings the ball back into play counts as its last owner, though it was not played to him.</summary>
    public void RememberWhoRestarts()
    {
        if (Model is { State: not BoardState.FreePlay, Ball.HolderID: { } holder })
        {
            LastBallOwner = Find(holder);
        }
    }

    /// <summary>Whether the ball has come to another athlete since the last time.</summary>
    public bool UpdateLastBallOwner()
    {
        if (Model.Ball.HolderID is not { } holder)
        {
            return false;
        }

        var hasChanged = LastBallOwner?.ID != holder;
        LastBallOwner = Find(holder);
        return hasChanged;
    }
}
