using System.Numerics;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots;
using Engine.Driver;

namespace Bench.Rules;

/// <summary>
/// What the tables of results don't show: whether athletes without the ball move like people, and whether somebody is there when the
/// user passes.
/// </summary>
public sealed class MovementMeasure : IMeasure
{
    private const int SampleSteps = 30;
    private const int Directions = 8;

    private readonly Dictionary<AthleteRole, List<float>> _stands = [];
    private readonly Dictionary<(AthleteRole Role, bool HasBall), List<float>> _turns = [];

    /// <summary>By how many degrees passes missed: so many at a time as there are directions.</summary>
    private readonly List<float> _passes = [];

    public string Name => "movement";

    public string Description => "how athletes move without the ball, and whom a pass in each of eight directions finds";

    public object? Run(BenchOptions options)
    {
        var config = ShippedMatches.ReadConfig();
        var athletes = ShippedMatches.ReadAthletes();
        var count = options.Count(20);
        for (var i = 0; i < count; i++)
        {
            Watch(config, ShippedMatches.MakeBoard(config, athletes, options.Seed + i, new Side(), new Side()));
        }

        return Print(count);
    }

    private void Watch(ConfigSuite config, BoardData board)
    {
        var control = MatchControl.Use(config, board);
        var match = new HeadlessMatch(control, config);
        var walkers = match.Athletes.ConvertAll(athlete => new Walker(athlete));
        for (var step = 1; !control.IsMatchComplete(); step++)
        {
            match.Step();
            if (step % SampleSteps != 0 || board.State != MatchState.GameOn)
            {
                continue;
            }

            foreach (var walker in walkers.Where(walker => walker.Athlete.Id != board.Ball.HolderId))
            {
                var data = walker.Athlete.Data;
                walker.Look(Of(_stands, data.Role), Of(_turns, (data.Role, board.Ball.Possession == data.Side)));
            }

            if (board.GetBallHolder() is { IsGoalie: false } holder)
            {
                var view = new BoardTimeViewData(
                    step * HeadlessMatch.StepSeconds, match.Athletes.ConvertAll(a => a.View), new BallViewData(holder.Cords));
                _passes.AddRange(Enumerable.Range(0, Directions).Select(direction => Miss(control, holder, view, direction)));
            }
        }
    }

    private Dictionary<string, double> Print(int matches)
    {
        var result = new Dictionary<string, double>();
        Console.WriteLine("turn in half a second     degrees  back %");
        foreach (var ((role, hasBall), angles) in _turns.OrderBy(t => t.Key))
        {
            var task = hasBall ? "attacks" : "defends";
            var (turn, back) = (Math.Round(angles.Average()), Percent(angles, a => a > 100));
            Console.WriteLine($"{role,-12}{task,-12}{turn,9}{back,8}");
            var key = $"{role}{(hasBall ? "Attacking" : "Defending")}";
            (result[$"turn{key}"], result[$"back{key}"]) = (turn, back);
        }

        Console.WriteLine("stands of 1.5 s and more  a match  longest");
        foreach (var (role, seconds) in _stands.OrderBy(s => s.Key))
        {
            var longer = seconds.FindAll(s => s >= 1.5f);
            var (count, longest) = (Math.Round(longer.Count / (double)matches, 1), Math.Round(longer.DefaultIfEmpty().Max(), 1));
            Console.WriteLine($"{role,-24}{count,9:0.0}{longest,9:0.0}");
            (result[$"stands{role}"], result[$"longestStand{role}"]) = (count, longest);
        }

        var offers = _passes.Chunk(Directions).Select(misses => misses.Count(IsFound)).ToList();
        (result["passesFound"], result["passesBehind"]) = (Percent(_passes, IsFound), Percent(_passes, p => p > 90));
        result["offers"] = Percent(offers, o => o >= 3);
        Console.WriteLine($"passes within 25 degrees {result["passesFound"]} %, behind {result["passesBehind"]} %");
        Console.WriteLine($"three of eight directions offer somebody {result["offers"]} % of the time");
        return result;
    }

    private static bool IsFound(float miss) => miss <= 25;

    /// <summary>By how many degrees a pass misses the direction that the user gives it.</summary>
    private static float Miss(MatchControl control, AthleteData holder, BoardTimeViewData view, int direction)
    {
        var (y, x) = MathF.SinCos(direction * MathF.Tau / Directions);
        var stick = new Vector2(x, y);
        var request = new PickActionPayload("core:pass-grounded-intent", stick, tapSeconds: direction % 2 * 0.3f);
        var pass = control.PickActionBehavior(holder.Id, view, request);
        return pass.Ok ? Angle(pass.Value.To - holder.Cords, stick) : 180;
    }

    private static float Angle(Vector2 a, Vector2 b) =>
        MathF.Acos(Math.Clamp(Vector2.Dot(Vector2.Normalize(a), Vector2.Normalize(b)), -1, 1)) * 180 / MathF.PI;

    private static double Percent<T>(List<T> values, Func<T, bool> isCounted) =>
        Math.Round(100d * values.Count(isCounted) / Math.Max(1, values.Count));

    private static List<float> Of<TKey>(Dictionary<TKey, List<float>> lists, TKey key)
        where TKey : notnull => lists.TryGetValue(key, out var list) ? list : lists[key] = [];

    /// <summary>Somebody whose way is looked at twice a second.</summary>
    private sealed class Walker(PitchAthlete athlete)
    {
        private const float Standing = 0.2f;

        private Vector2 _place = athlete.Position;
        private Vector2 _way;
        private float _stood;

        public PitchAthlete Athlete { get; } = athlete;

        public void Look(List<float> stands, List<float> turns)
        {
            var way = Athlete.Position - _place;
            _place = Athlete.Position;
            if (way.Length() < Standing)
            {
                _stood += SampleSteps * HeadlessMatch.StepSeconds;
                return;
            }

            if (_stood > 0)
            {
                stands.Add(_stood);
            }
            else if (_way != Vector2.Zero)
            {
                turns.Add(Angle(way, _way));
            }

            (_way, _stood) = (way, 0);
        }
    }
}
