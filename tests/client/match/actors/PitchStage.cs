/*
 * Builds a started test game and fills its module container until two teams can play a match in
 * it. The constructor registers and initialises the modules, SetUp loads match, field, athletes
 * and timer, and KickOff sets athletes and clock going; a test calls them in that order. The
 * nested Everybody is one object behind several interfaces: it answers many calls with nothing or
 * with success, but it notes goals and outs, restarts play after them and marks the end of the
 * match. The stage reads IsOver and Breaks from that same object.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Parameters;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Field;
using Client.Match.Input;
using Client.Match.Presentation.Golden;
using Client.Match.Presentation.Highlight;
using Client.Match.Selection;
using Client.Match.Sequence;
using Client.Match.Setup;
using Client.Match.Teams;
using Client.Match.Timer;

namespace Tests.Client.Match.Actors;

/// <summary>
/// A match of bots against bots with the real engine, athletes and ball. Modules that the game does not register yet are put in here; those
/// that nobody has written are played by one that says yes to everything.
/// </summary>
internal sealed class PitchStage : IDisposable
{
    /// <summary>
    /// What this stage has registered itself, in order of registration and each object once. The
    /// constructor initialises only these.
    /// </summary>
    private readonly List<BaseModule> _added = [];
    private readonly Everybody _everybody;

    public PitchStage(bool isAutoPlay = true)
    {
        Game = new TestClient().UntilStarted();
        var root = Game.Root;
        _everybody = new Everybody(root) { IsAutoPlayEnabled = isAutoPlay };
        // This swap happens in any case, whereas Add below leaves an existing registration alone.
        // It does not put the object into _added; that happens with the first of its other
        // interfaces that Add finds missing.
        root.Modules.Replace<IMatchAutoplayModule>(_everybody);
        Game.Do(() =>
        {
            Add<IMatchTimerModule>(new MatchTimerModule(root));
            Add<IMatchModule>(new MatchModule(root));
            Add<ISkillStateModule>(new SkillStateModule(root));
            Add<IMatchSelectionModule>(new MatchSelectionModule(root));
            Add<IMatchActorsModule>(new MatchActorsModule(root));
            Add<IStateParametersProvider>(new StateParametersProvider(root));
            Add<IMatchSequenceModule>(_everybody);
            Add<IGoalHandler>(_everybody);
            Add<IPlayerActionModule>(_everybody);
            Add<IMatchActorsUIModule>(_everybody);
            Add<IGoldenMomentModule>(_everybody);
            Add<IRangeHighlightModule>(_everybody);
            if (root.Factories.Find<IActionFactory>() == null)
            {
                root.Factories.Add<IActionFactory>(new ActionFactory(root));
            }

            // Two passes on purpose: everything is registered before the first OnInit, and every
            // OnInit has been called before the first GameLoadedAndInitialised, so modules can
            // look each other up whatever their order.
            _added.ForEach(module => module.OnInit());
            // The tasks are not awaited, so the constructor can return before asynchronous work in
            // them has ended.
            _added.ForEach(module => module.GameLoadedAndInitialised().Forget());
        });
    }

    public TestClient Game { get; }

    public IMatchModule Match => Game.Module<IMatchModule>();

    public IMatchActorsModule Actors => Game.Module<IMatchActorsModule>();

    /// <summary>
    /// The cast needs a registered module that implements both interfaces; any other would throw
    /// here.
    /// </summary>
    public IMatchActorsModuleInternal Inner => (IMatchActorsModuleInternal)Actors;

    public bool IsOver => _everybody.IsOver;

    /// <summary>Goals and outs, with the second of the match.</summary>
    public IReadOnlyList<string> Breaks => _everybody.Breaks;

    /// <summary>Puts two teams onto the pitch. They stand still until <see cref="KickOff"/>.</summary>
    public PitchStage SetUp()
    {
        // The order matters: FieldName is read only after InitMatch, and the athletes exist before
        // they are put in their places. The timer gets _everybody as its end handler, which is how
        // IsOver becomes true.
        Game.Complete(async () =>
        {
            await Game.Module<IMatchServerModule>().InitMatch("play/easy");
            await Game.Module<IEngineHandler>().InitAsMatch();
            await Match.InitMatch();
            await Game.Module<IFieldModule>().CreateField(Match.FieldName);
            await Actors.InitActorsForMatch();
            await Game.Module<IMatchTimerModule>().Create(duration: 90, _everybody);
            Actors.RepositionActors();
            // Who is closest depends on where the athletes stand, so this follows
            // RepositionActors.
            Game.Module<IMatchSelectionModule>().SelectClosestToBall();
            return true;
        });
        return this;
    }

    /// <summary>
    /// Needs SetUp first, which creates the athletes and the timer used here.
    /// </summary>
    public PitchStage KickOff()
    {
        Game.Do(() =>
        {
            Actors.StartActors();
            Game.Module<IMatchTimerModule>().Play();
        });
        return this;
    }

    public void Dispose() => Game.Dispose();

    /// <summary>
    /// Registers the module for T only if nothing is registered for T yet; otherwise the new object
    /// is dropped and not initialised.
    /// </summary>
    private void Add<T>(BaseModule module)
        where T : class
    {
        if (Game.Root.Modules.Find<T>() == null)
        {
            Game.Root.Modules.Add<T>(module);
            // Everybody comes through here for six interfaces but must be initialised once, hence
            // the check.
            if (!_added.Contains(module))
            {
                _added.Add(module);
            }
        }
    }

    private sealed class Everybody(BaseClient client) : BaseModule(client),
        IMatchSequenceModule,
        IGoalHandler,
        IMatchEndHandler,
        IPlayerActionModule,
        IMatchActorsUIModule,
        IGoldenMomentModule,
        IRangeHighlightModule,
        IMatchAutoplayModule
    {
        public List<string> Breaks { get; } = [];

        /// <summary>
        /// Set by EndMatch and not reset. Restart reads it after its wait.
        /// </summary>
        public bool IsOver { get; private set; }

        public bool IsAutoPlayEnabled { get; init; }

        public override bool IsModuleEnabled => true;

        /// <summary>
        /// Looked up at each use, because this object is created before the match, actors and timer
        /// modules are registered.
        /// </summary>
        private IMatchModule Match => _client.Modules.Get<IMatchModule>();

        private IMatchActorsModule Actors => _client.Modules.Get<IMatchActorsModule>();

        private IMatchTimerModule Timer => _client.Modules.Get<IMatchTimerModule>();

        /// <summary>
        /// The side that touched the ball last plays no part: an out is followed by the same
        /// restart as a goal.
        /// </summary>
        public void HandleOut(TeamSide lastSide, Vector2Int outTile) => Restart($"out {outTile.X}:{outTile.Y}").Forget();

        /// <summary>
        /// The side follows from where the ball is, not from the athlete: X above 0 counts for
        /// Home, 0 or less for Away. The goal is reported before Restart so that the text, such as
        /// "goal 1:0", is built from the new score.
        /// </summary>
        public Task HandleGoal(AthleteModel scoredAthlete)
        {
            Match.ReportGoal(Actors.GetBallPositionData().Position.X > 0f ? TeamSide.Home : TeamSide.Away);
            return Restart($"goal {Match.HomeScore}:{Match.AwayScore}");
        }

        public Task EndMatch()
        {
            // Set before anything else, so that a Restart still in its wait does not set the
            // athletes going again.
            IsOver = true;
            Actors.StopActors();
            return Task.CompletedTask;
        }

        /// <summary>
        /// Creates nothing and returns a finished task, as the next methods do, so whoever awaits
        /// them goes on at once.
        /// </summary>
        public Task<StartMatchResult> CreateNewMatch(string signature, bool isPractice) => Task.FromResult(StartMatchResult.Success);

        public Task SetupMatch() => Task.CompletedTask;

        public Task RecoverMatch() => Task.CompletedTask;

        public Task StartMatch(bool allowTutorial) => Task.CompletedTask;

        public Task TerminateMatch() => Task.CompletedTask;

        public Task Setup() => Task.CompletedTask;

        public Task End(bool goal) => Task.CompletedTask;

        public UseSkillOutcome HandleSkill(string skillId) => UseSkillOutcome.Success;

        public bool HandleMoveSkill(Vector2 direction) => false;

        /// <summary>
        /// The bodies from here to Cancel are empty, so a test cannot steer an athlete through this
        /// object.
        /// </summary>
        public void Pass(float pressSeconds)
        {
        }

        public void Lob(float pressSeconds)
        {
        }

        public void Kick(float pressSeconds)
        {
        }

        public void Switch()
        {
        }

        public void SlidingTackle()
        {
        }

        public void Tackle()
        {
        }

        public void Move(Vector2 direction, bool isSprinting)
        {
        }

        public void HandleAutoSteal(float holdSeconds)
        {
        }

        public void Stop()
        {
        }

        public void Sprint(Vector2 direction, float pressedSeconds)
        {
        }

        public void SetInputAllowed(bool isAllowed)
        {
        }

        public void SetMoveAllowed(bool isAllowed)
        {
        }

        public void UpdateStamina(StaminaViewMode mode)
        {
        }

        public void UpdatePointer(string actorId, TeamSide side, int level)
        {
        }

        public void SetPointerColors(TeamColorData? homeColor, TeamColorData? awayColor)
        {
        }

        public void HidePointer(TeamSide side)
        {
        }

        public void SetOffset(PointerOffsetType type)
        {
        }

        public void CheckStaminaView()
        {
        }

        public void ShowTarget(string athlete, bool showInFov)
        {
        }

        public void ShowTarget(Vector3 position, bool showInFov)
        {
        }

        public void DisableTarget()
        {
        }

        public void CheckForTrigger(float distance, TeamSide side, float kickDelay)
        {
        }

        public void AllowHighlight(InputButtonType buttonType, bool isAllowed)
        {
        }

        public void AllowAll(bool isAllowed)
        {
        }

        public void CancelAll()
        {
        }

        public void Cancel(InputButtonType buttonType)
        {
        }

        /// <summary>
        /// Notes the break, halts athletes and clock, and after a second sends both teams back to
        /// their places to play on.
        /// </summary>
        private async Task Restart(string reason)
        {
            // Written before the wait, so the time is that of the break itself, to one decimal, as
            // in "12.3 goal 1:0".
            Breaks.Add($"{Timer.ElapsedSeconds:F1} {reason}");
            Actors.StopActors();
            Timer.Pause();
            // The second is counted by the client's own time provider and so passes at the pace of
            // the game's clock.
            await Task.Delay(TimeSpan.FromSeconds(1), _client.Time);
            // The match can end during the wait; then everybody stays stopped.
            if (!IsOver)
            {
                Actors.RepositionActors();
                Actors.StartActors();
                Timer.Play();
            }
        }
    }
}
