/*
 * Starts a run with a skill by hand and follows the effect on the athlete's figure from its
 * beginning to its end. The skill is first given to the athlete on the engine's board, then the
 * match is refreshed, and only then does the action start.
 */
using System.Numerics;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Setup;
using Engine.Board;
using Scene.Rendering;

namespace Tests.Client.Match.Actors;

public sealed class SkillLookTests
{
    [Fact]
    public void Whoever_uses_a_skill_glows_until_it_is_over()
    {
        const string Glide = "skill:slipstream";

        using var match = new PlayedMatch();
        match.KickOff();
        var runner = match.Game.World.All<GBMatchAthleteActor>().First(actor => actor.ID == match.Selected);
        var glow = runner.SceneObject.Find("skillVFX")!.GetComponent<Effect>()!;
        match.Game.Do(() =>
        {
            match.Game.Module<IEngineHandler>().Control.Board.Athletes[runner.ID].Skills.Add(new(Glide, Level: 1));
            match.Match.RefreshBoard();
            var from = match.Match.GetAthleteData(runner.ID)!.Cords;
            var run = new AthleteAction(Glide, 1, AthleteActionType.Nitro, runner.ID, from.ToVector2());
            // Both tiles are the athlete's own; the way he runs comes from the target 20 units
            // along X given to StartAction.
            var action = new ActionViewData(ActionState.Move, runner.ID, from, from, run, range: 0f);
            match.Actors.StartAction(action, runner.Transform.Position + (Vector3.UnitX * 20f));
        });

        match.StepsUntil(() => glow.IsPlaying, most: 15);
        // Counts only after the glow has been seen, or it would be met before the skill began. 600
        // steps are ten seconds at sixty a second.
        match.StepsUntil(() => !glow.IsPlaying, most: 600);
    }
}
