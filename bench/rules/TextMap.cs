using System.Numerics;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Heatmaps;

namespace Bench.Rules;

/// <summary>Cells of the pitch with a sign each: digits for tenths of a factor, letters for athletes.</summary>
public sealed class TextMap(int width, int height)
{
    private readonly char[,] _signs = new char[width, height];

    public static TextMap Range(ConfigSuite config, ActionRangeType type)
    {
        var range = config.ActionsRange.GetRange(type);
        var area = ActionRangeHeatMapFactory.ToArea(range) ?? throw new ArgumentException($"{type} reaches nowhere");
        var map = new TextMap(area.Width, area.Height);
        foreach (var step in area.Cords)
        {
            map.SetFactor(step - area.From, range.GetFactor(step));
        }

        return map;
    }

    /// <summary>Home in capitals, away in small letters, both as they stand when home's line is this one.</summary>
    public static TextMap Formation(ConfigSuite config, FormationState state, FormationLine line)
    {
        var map = new TextMap(config.Size.Width, config.Size.Height);
        map.SetAthletes(config.Formations(AthleteTeamSide.Home)[state][line]);
        map.SetAthletes(config.Formations(AthleteTeamSide.Away)[1 - state][FormationLine.ForwardOffense - (int)line]);
        return map;
    }

    /// <summary>The athletes as in a formation, and the ball.</summary>
    public static TextMap Match(BoardData board)
    {
        var map = new TextMap(board.Size.Width, board.Size.Height);
        map.SetAthletes(board.Athletes.Values.Select(athlete => new AthletePositionData(athlete, athlete.Cords, athlete.LookAt)));
        map._signs[(int)board.Ball.Cords.X, (int)board.Ball.Cords.Y] = '*';
        return map;
    }

    public static TextMap Heat(ConfigSuite config, HeatMap heat)
    {
        var map = new TextMap(config.Size.Width, config.Size.Height);
        foreach (var cell in heat.Cords.Where(config.HomePresets.Areas[BoardAreas.MoveZone].IsInside))
        {
            map.SetFactor(cell, heat.GetHeat(cell));
        }

        return map;
    }

    public void Print()
    {
        for (var y = 0; y < height; y++)
        {
            Console.WriteLine(string.Concat(Enumerable.Range(0, width).Select(x => _signs[x, y] == default ? '.' : _signs[x, y])));
        }
    }

    private void SetFactor(Vector2 cell, float factor) =>
        _signs[(int)cell.X, (int)cell.Y] = factor <= 0 ? default : factor >= 0.95f ? '#' : (char)('0' + (int)Math.Round(factor * 10));

    private void SetAthletes(IEnumerable<AthletePositionData> places)
    {
        foreach (var place in places)
        {
            var letter = place.Role.ToString()[0];
            _signs[(int)place.Cords.X, (int)place.Cords.Y] =
                place.Side == AthleteTeamSide.Home ? letter : char.ToLowerInvariant(letter);
        }
    }
}
