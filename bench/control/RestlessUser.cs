/*
 * Plays at random, so that the measures also see sudden stops, turns and needless presses. Decide
 * steers and perhaps taps a key, then leaves things as they are for a random number of steps. The
 * choices are drawn from a generator with a given seed.
 */
using System.Numerics;
using Bench.Matches;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Selection;
using Scene.Input;

namespace Bench.Control;

/// <summary>Somebody who tries everything that the controls can do: stops, turns, passes back, tackles whoever is near.</summary>
public sealed class RestlessUser(ClientMatch match, int seed) : KeyboardUser(match)
{
    private const float TackleDistance = 2f;

    private readonly IMatchModule _rules = match.Module<IMatchModule>();
    private readonly IMatchActorsModule _actors = match.Module<IMatchActorsModule>();
    private readonly IMatchSelectionModule _selection = match.Module<IMatchSelectionModule>();
    private readonly Random _random = new(seed);
    private int _stepsLeft;

    protected override void Decide()
    {
        // The counter also falls while no athlete is selected, so a decision that is due then
        // comes as soon as there is one.
        if (_stepsLeft-- > 0 || _selection.SelectedActor is not { } own)
        {
            return;
        }

        _stepsLeft = _random.Next(12, 50);
        var toBall = (_actors.GetBallPositionData().Position - _actors.GetPositionData(own.ID).Position).ConvertXZToVector2();
        var holder = _rules.GetBallData().HolderID;
        // Without the ball, two decisions out of three run towards it; the others stand still or
        // take one of eight directions, 45 degrees apart.
        var chasesBall = holder != own.ID && _random.Next(3) > 0;
        var (sin, cos) = MathF.SinCos(_random.Next(8) * MathF.Tau / 8f);
        Steer(chasesBall ? toBall : _random.Next(4) == 0 ? Vector2.Zero : new Vector2(cos, sin), isSprint: _random.Next(4) == 0);
        if (holder == own.ID)
        {
            // With the ball, J comes three times out of five, L and K once each.
            Tap(_random.Next(5) switch { 0 => Key.L, 1 => Key.K, _ => Key.J });
        }
        else if (holder is not null && _rules.GetAthleteData(holder)?.Side == TeamSide.Away)
        {
            if (toBall.Length() < TackleDistance)
            {
                Tap(_random.Next(4) == 0 ? Key.K : Key.J);
            }
            else if (_random.Next(3) == 0)
            {
                Tap(Key.L);
            }
        }
    }
}
