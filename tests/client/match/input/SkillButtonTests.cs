/*
 * Follows a skill from its press to its cooldown, comparing what the engine's board holds with
 * what the button and the athlete on the pitch do. The constructor gives all athletes on the board
 * one skill, and GiveAll replaces it where a test needs another. IsReady asks the match for the
 * cooldown left and ShowsReady reads the button; tests move the two by using the skill or by
 * writing cooldowns straight to the board. The button follows in later steps, so a few are made
 * before it is read.
 */
using System.Numerics;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match;
using Client.Match.Actors.Parameters;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Input.Controls;
using Client.Match.Selection;
using Client.Match.Setup;
using Client.Ui.Sound.Effects;
using Engine.Board;
using Scene.Assets;
using Scene.Input;
using StaminaType = Client.Match.Bridge.AthleteStaminaType;

namespace Tests.Client.Match.Input;

/// <summary>A skill button shows what the engine would answer to its press.</summary>
public sealed class SkillButtonTests : IDisposable
{
    private const string Turbo = "skill:afterburner";

    private readonly PlayedMatch _match = new();
    /// <summary>
    /// The board's athletes by their ID. Skills and cooldowns are written through it directly, past
    /// the calls a player's input would make.
    /// </summary>
    private readonly Dictionary<string, AthleteData> _athletes;

    /// <summary>Everybody has the same skill.</summary>
    public SkillButtonTests()
    {
        _athletes = _match.Game.Module<IEngineHandler>().Control.Board.Athletes;
        GiveAll(Turbo);
    }

    public void Dispose() => _match.Dispose();

    [Fact]
    public void A_skill_that_has_to_wait_for_its_start_is_counted_from_then_on()
    {
        _match.KickOff();

        // Busy with a pass that is still on its way.
        _match.Tap(Key.J);
        // From here until the ball arrives there is a receiver, and selecting him gives an athlete
        // who is busy.
        _match.StepsUntil(() => _match.Actors.GetBallReceiver() is not null);
        var athlete = _match.Match.GetAthleteData(_match.Actors.GetBallReceiver()!)!;
        Select(athlete);
        Assert.Equal(ActionState.ReceivePass, _match.Pitch.GetCurrentState(athlete.ID));
        // The press succeeds although the skill cannot start yet, so the two checks that follow
        // still find it ready: no cooldown has begun.
        _match.Game.Do(() => Assert.Equal(UseSkillOutcome.Success, _match.Game.Module<IPlayerActionModule>().HandleSkill(Turbo)));
        Assert.True(IsReady(athlete));
        Assert.True(ShowsReady());

        // The cooldown appears only when the skill really starts; two more steps let the button
        // take it over.
        _match.Game.Until(() => !IsReady(athlete));
        _match.Game.Step(2);
        Assert.False(ShowsReady());

        // Whatever the engine says, the button follows.
        _athletes[athlete.ID].ActionCooldowns.Clear();
        _match.Game.Step(5);
        Assert.True(ShowsReady());
    }

    [Fact]
    public void Whoever_has_come_to_a_line_with_a_skill_runs_on_elsewhere()
    {
        _match.KickOff();
        var athlete = _match.Selected;
        _match.Game.Do(() =>
        {
            // Begins at z = 11, near enough for the run with W to reach the line in the 5 + 25
            // steps before the direction changes.
            _match.GiveBall(athlete, new Vector3(0f, 0f, 11f));
            _match.Actors.StartActors();
        });
        _match.Hold(Key.W);
        _match.Step(5);
        _match.Game.Do(() => Assert.Equal(UseSkillOutcome.Success, _match.Game.Module<IPlayerActionModule>().HandleSkill(Turbo)));
        _match.Step(25);

        var before = _match.Actors.GetPositionData(athlete).Position;
        _match.Hold(Key.D);
        _match.Step(20);
        // More than one unit in 20 steps shows a real run along the line and not just a slow
        // drift.
        Assert.True(_match.Actors.GetPositionData(athlete).Position.X > before.X + 1f);

        // When the skill is over, the engine hears of what follows.
        _match.StepsUntil(() => _match.Game.Module<ISkillStateModule>().GetActiveSkill()?.IsActive != true);
        // Taken after the skill has ended and before Shift goes down, so a drop within 30 steps
        // has to come from the sprint that follows.
        var stamina = _match.Match.GetStamina(athlete, StaminaType.Sprint);
        _match.Hold(Key.Shift);
        _match.StepsUntil(() => _match.Match.GetStamina(athlete, StaminaType.Sprint) < stamina, most: 30);
    }

    [Fact]
    public void Whoever_runs_with_a_skill_takes_a_ball_that_lies_there()
    {
        _match.KickOff();
        var athlete = _match.Selected;
        _match.Game.Do(() =>
        {
            _match.GiveBall(athlete, Vector3.Zero);
            _match.Actors.StartActors();
        });
        _match.Hold(Key.D);
        _match.Step(5);
        _match.Game.Do(() => Assert.Equal(UseSkillOutcome.Success, _match.Game.Module<IPlayerActionModule>().HandleSkill(Turbo)));
        // The ball has to leave the athlete first; only then can it be laid down ahead of him and
        // be reported as loose.
        _match.ReleaseBall();
        _match.Game.Do(() =>
        {
            // Two units further along x, which is the way D makes him run.
            _match.Ball.Transform.Position = _match.Actors.GetPositionData(athlete).Position + (2f * Vector3.UnitX);
            _match.Pitch.ReportBallLoose();
        });

        _match.StepsUntil(() => _match.Holder == athlete, most: 30);
        // The skill must still be active at this moment, or an ordinary run would have fetched the
        // ball and the test would show nothing.
        Assert.True(_match.Game.Module<ISkillStateModule>().GetActiveSkill()?.IsActive);
    }

    [Fact]
    public void A_skill_leads_out_of_a_challenge()
    {
        _match.KickOff();
        var athlete = _match.Match.GetAthleteData(_match.Selected)!;
        // The challenge is made by hand at the athlete's own place, with no opponent needed.
        var defence = new AthleteAction(
            "core:defend-ball-intent", level: 1, AthleteActionType.DefendBallIntent, athlete.ID, athlete.Cords.ToVector2());
        _match.Game.Do(() =>
        {
            var actions = _match.Game.Root.Factories.Get<IActionFactory>();
            _match.Actors.StartAction(actions.Create(ActionState.DefendBall, athlete.ID, athlete.Cords, athlete.Cords, defence, range: 0f));
            // Applies the new action at once, so that the state can be checked directly
            // afterwards.
            _match.Actors.ForceUpdate(athlete.ID);
        });
        // Makes sure that he really is in the challenge; otherwise finding him in Move after the
        // tap would prove nothing.
        Assert.Equal(ActionState.DefendBall, _match.Pitch.GetCurrentState(athlete.ID));

        _match.Tap(Key.I);
        Assert.Equal(ActionState.Move, _match.Pitch.GetCurrentState(athlete.ID));
        // Unlike a skill that has to wait for a pass, this one has begun at once, so its cooldown
        // is already running.
        Assert.False(IsReady(athlete));
    }

    [Fact]
    public void A_skill_that_is_used_again_costs_its_cooldown_again()
    {
        _match.KickOff();
        var athlete = _match.Match.GetAthleteData(_match.Selected)!;
        for (var use = 0; use < 2; use++)
        {
            // From standing: the run begins with it.
            _match.StepsUntil(() => _match.Pitch.GetCurrentState(athlete.ID) == ActionState.Idle);
            _match.Tap(Key.I);
            // Within half a second of the tap the cooldown has to be there, in the second round
            // just as in the first.
            _match.StepsUntil(() => !IsReady(athlete), most: 30);
            // Makes the skill ready for the second round. Without it the old cooldown would still
            // be found there and the check would pass without a new one.
            _athletes[athlete.ID].ActionCooldowns.Clear();
        }
    }

    [Fact]
    public void Each_athlete_has_a_cooldown_of_his_own_whoever_led_him()
    {
        AthleteModel[] team = [.. _match.Match.GetAthletesData().Where(athlete => athlete.Side == TeamSide.Home)];

        // Two have just used theirs, led by the engine: nobody but its board knows.
        var secondsLeft = _match.Game.Module<IEngineHandler>().Control.Board.Time.SecondsLeft;
        // The range 1..3 takes the athletes at 1 and 2. The clock counts down, so the end is the
        // smaller number: with 170 seconds left the cooldown would run until 160.
        Array.ForEach(team[1..3], athlete => _athletes[athlete.ID].AddActionCooldown(Turbo, new(secondsLeft, secondsLeft - 10f)));
        // Confirms that the cooldowns written to the board reach the match, so both cases occur in
        // the loop below.
        Assert.Equal(2, team.Count(athlete => !IsReady(athlete)));

        // Going through the team twice brings back athletes who were selected before, so a button
        // that kept the state of the one before him would be found out.
        foreach (var athlete in team.Concat(team))
        {
            Select(athlete);
            Assert.Equal(IsReady(athlete), ShowsReady());
        }
    }

    [Fact]
    public void A_skill_that_is_not_ready_cannot_be_pressed()
    {
        const string Laser = "skill:laser";

        // Replaces the skill from the constructor. IsReady and ShowsReady ask for Turbo only, so
        // they are of no use in this test.
        GiveAll(Laser);
        _match.KickOff();
        var secondsLeft = _match.Game.Module<IEngineHandler>().Control.Board.Time.SecondsLeft;
        _athletes[_match.Selected].AddActionCooldown(Laser, new(secondsLeft, secondsLeft - 10f));
        _match.Hold(Key.D);
        // Gives the run time to begin, so that Move is his state before the key is pressed.
        _match.Game.Step(10);

        // The run goes on as if nothing had been pressed.
        _match.Hold(Key.I).LetGo(Key.I);
        // The state is checked before each step, from the moment of the press on, so even a short
        // break in the run would show.
        for (var step = 0; step < 5; step++)
        {
            Assert.Equal(ActionState.Move, _match.Pitch.GetCurrentState(_match.Selected));
            _match.Game.Step();
        }
    }

    /// <summary>The content names an effect for each skill, and the view has it.</summary>
    [Fact]
    public void Each_skill_calls_from_its_button_when_it_would_reach_somebody()
    {
        _match.KickOff();
        var input = _match.Game.Module<IMatchInputModule>();
        // The skills come from the content itself, namely the looks with a skill icon, so one that
        // is added there is tested without a change here.
        var skills = AssetStore.Shared.Need<ParamsSO>(StateParametersRecord.ParamsSOName).Parameters
            .SelectMany(state => state.Parameters).Where(look => look.Value.SkillIcon is not null).Select(look => look.Description.ActionId!);

        Assert.All(skills, skill =>
        {
            GiveAll(skill);
            _match.Game.Do(() =>
            {
                // Going by way of Defense makes Offence a real change of state, even if the input
                // was in it already.
                input.SetState(MatchInputState.Defense);
                input.SetState(MatchInputState.Offence);
                input.SetAllHighlights(ButtonHighlightType.Blink);
            });
            // One active effect is enough here, while after None not a single one may be left.
            Assert.Contains(Calls(), call => call.SceneObject.IsActive);
            _match.Game.Do(() => input.SetAllHighlights(ButtonHighlightType.None));
            Assert.DoesNotContain(Calls(), call => call.SceneObject.IsActive);
        });

        // Inactive objects are included, so the effects are found whether they are on or off and
        // IsActive decides.
        IEnumerable<GBSkillButtonVFX> Calls() => _match.Game.World.All<GBMatchInputModule>().Single().SceneObject
            .GetComponentsInChildren<GBSkillButtonVFX>(includeInactive: true);
    }

    private void GiveAll(string skill)
    {
        foreach (var athlete in _athletes.Values)
        {
            // Clearing first leaves every athlete with exactly one skill, whatever he had before.
            athlete.Skills.Clear();
            athlete.Skills.Add(new(skill, Level: 1));
        }

        // Comes after the loop, when the whole board has its new skills.
        _match.Match.RefreshBoard();
    }

    /// <summary>
    /// Zero counts as ready, and so does anything below it.
    /// </summary>
    private bool IsReady(AthleteModel athlete) => _match.Match.GetCooldownLeft(athlete.ID, Turbo) <= 0f;

    /// <summary>
    /// Needs a button that carries Turbo, even a hidden one; First throws if there is none.
    /// </summary>
    private bool ShowsReady() => !_match.Game.World.All<GBMatchInputModule>().Single().SceneObject
        .GetComponentsInChildren<GBSkillInputButton>(includeInactive: true)
        .First(button => button.SkillId == Turbo)
        .IsRecharging;

    /// <summary>
    /// Tells both the selection module and the match whom the user leads, in one go so that they do
    /// not differ in between, then makes a step for the button.
    /// </summary>
    private void Select(AthleteModel athlete)
    {
        _match.Game.Do(() =>
        {
            _match.Game.Module<IMatchSelectionModule>().Select(athlete.ID);
            _match.Match.SwitchPlayers(athlete.ID);
        });
        _match.Game.Step();
    }
}
