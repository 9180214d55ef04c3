/*
 * Checks the heat map that bots use to weigh cells, and the operations that build, combine and cut
 * such maps. A map holds heat for some cells and answers with its default for the others. The
 * tests look both at the heat and at which cells are stored, since a stored cell can have the same
 * heat as a missing one. Most of them use one row of cells, so that the helpers can write a map as
 * pairs of column and heat.
 */
using System.Numerics;
using Engine.Board.Configs;
using Engine.Bots;
using Engine.Bots.Heatmaps;

namespace Tests.Engine.Bots.Heatmaps;

public sealed class HeatMapTests
{
    private static readonly List<AreaData> WholeBoard = [new AreaData(Vector2.Zero, new Vector2(55, 26))];

    /// <summary>
    /// Heat ends at 2, so 5 comes back as 2. A difference below about 0.001 counts as equal to the
    /// default: 0.0009 against 0 and 1.0005 against 1 leave no cell. Under a default of 0, -3 reads
    /// as 0 but its cell stays.
    /// </summary>
    [Theory]
    [InlineData(0, 0.7f, 0.7f, true)]
    [InlineData(0, 5, 2, true)]
    [InlineData(0, -3, 0, true)] // A cell that is known to be cold still counts where maps are walked.
    [InlineData(0, 0.0009f, 0, false)]
    [InlineData(1, 1.0005f, 1, false)]
    [InlineData(1, -1, 1, false)]
    public void Heat_is_clamped_and_what_equals_the_default_is_not_kept(float defaultHeat, float heat, float expected, bool isStored)
    {
        var map = new HeatMap(defaultHeat);
        var cell = new Vector2(3, 4);
        // Stores the cell first, so that a case without a stored cell proves that the second call
        // removes it, not merely that it adds nothing.
        map.SetHeat(cell, defaultHeat + 0.5f);

        map.SetHeat(cell, heat);

        Assert.Equal(expected, map.GetHeat(cell));
        Assert.Equal(isStored, map.Cords.Contains(cell));
    }

    [Fact]
    public void Cells_are_whole_and_looked_up_exactly()
    {
        var map = new HeatMap(0);
        map.SetHeat(new Vector2(2.5f, 3.5f), 0.7f);

        // Writing rounds halves to the even number, so (2.5, 3.5) becomes (2, 4). Reading does not
        // round, so the same input finds nothing and gets the default.
        Assert.Equal([new Vector2(2, 4)], map.Cords);
        Assert.Equal(0, map.GetHeat(new Vector2(2.5f, 3.5f)));
    }

    /// <summary>Bots draw among equal cells by their place, so the order of a map is part of a replay.</summary>
    [Fact]
    public void A_new_cell_takes_the_place_that_was_freed_last()
    {
        var map = Map((0, 0.1f), (1, 0.2f), (2, 0.3f), (3, 0.4f));
        map.SetHeat(new Vector2(0, 0), 0);
        map.SetHeat(new Vector2(2, 0), 0);
        Assert.Equal([1, 3], Columns(map.Cords));

        map.SetHeat(new Vector2(-40, 0), 1); // Far outside the board: the map makes room.
        map.SetHeat(new Vector2(1, 0), 0.9f);
        map.SetHeat(new Vector2(8, 0), 1);
        map.SetHeat(new Vector2(9, 0), 1);

        // Columns 0 and 2 were freed in that order. So -40 takes the place of 2, then 8 that of 0,
        // and 9 goes to the end. Column 1 was only overwritten and keeps its place.
        Assert.Equal([8, 1, -40, 3, 9], Columns(map.Cords));
        Assert.Equal([8, -40, 9], Columns(map.GetMaxHeatCords()));
        // Cells within a small margin of the hottest count as hottest too: 0.9995 is close enough
        // to 1, 0.998 is not.
        Assert.Equal([0, 1], Columns(Map((0, 0.9995f), (1, 1), (2, 0.998f)).GetMaxHeatCords()));
    }

    [Fact]
    public void A_map_measures_itself_from_the_middle_of_its_cells()
    {
        var one = Map((5, 1));
        var two = Map((0, 1), (3, 1));

        // The radius is whole: cells 0 and 3 lie 1.5 from their middle, which gives 1 and a
        // diameter of 2. A single cell has a diameter of -1, while an empty map has 0.
        Assert.Equal((new Vector2(5, 0), 0, -1), (one.Center, one.Radius, one.Diameter));
        Assert.Equal((new Vector2(1.5f, 0), 1, 2), (two.Center, two.Radius, two.Diameter));
        Assert.Equal((Vector2.Zero, 0, 0), (Map().Center, Map().Radius, Map().Diameter));
    }

    [Fact]
    public void Maps_combine_by_their_own_rules()
    {
        var map = Map((0, 0.5f), (1, 0.5f));
        var factors = Map((1, 0.4f), (2, 0.4f));

        // Only column 1 is in both maps. Multiply gives it 0.5 * 0.4 / 0.2 = 1 and leaves column 0
        // as it was, while ForceMultiply drops the cell that has no factor. These two, Clip and
        // Remove must leave their map unchanged, as the lines below use it again.
        Assert.Equal([(0, 0.5f), (1, 1)], Heats(map.Multiply(factors, 0.2f)));
        Assert.Equal([(1, 0.2f)], Heats(map.ForceMultiply(factors, 1)));
        Assert.Equal([(1, 0.5f)], Heats(map.Clip(factors)));
        Assert.Equal([(0, 0.5f)], Heats(map.Remove(factors)));
        Assert.Equal([(0, 0.5f), (1, 0.5f), (2, 0.4f)], Heats(Map((0, 0.5f), (1, 0.5f)).AddMax(factors)));
        Assert.Equal([(0, 0.5f), (1, 0.4f), (2, 0.4f)], Heats(Map((0, 0.5f), (1, 0.5f)).AddMin(factors)));
        Assert.Equal([(0, 1), (1, 1)], Heats(map.Add(map)));

        var inverted = Map((0, -1), (1, 0.3f), (2, 1), (3, 1.5f), (4, 2)).Invert();
        // The values fit 1 - heat up to 1 and 2 - heat above it, with 0.05 as the lowest: 0.3
        // gives 0.7, 1.5 gives 0.5, and both 1 and 2 give 0.05. Column 0 becomes 1 without being
        // stored.
        Assert.Equal([1, 0.7f, 0.05f, 0.5f, 0.05f], Enumerable.Range(0, 5).Select(x => inverted.GetHeat(new Vector2(x, 0))));
        Assert.Equal([1, 2, 3, 4], Columns(inverted.Cords));
    }

    [Fact]
    public void The_field_of_view_never_holds_the_viewer()
    {
        var map = Map((3, 1), (4, 1), (5, 1));

        var seen = map.ClipFieldOfView(new Vector2(4, 0), Vector2.UnitX, ActionFieldOfViewType.None);

        Assert.Equal([5], Columns(seen.Cords)); // Exactly behind is out of sight too.
    }

    [Fact]
    public void A_ring_fades_outwards_and_ends_at_the_board()
    {
        var ring = HeatMapExtensions.CreateSpaceRingHMap(new Vector2(1, 10), radius: 2, width: 5, WholeBoard);

        // From distance 2 on, heat falls by a third per cell: 1, 0.667, 0.333, 0. At distance 5 it
        // is exactly the default, so no cell is kept. At 6 it would be below zero, so it is
        // clamped to 0 and kept.
        float[] expected = [0, 0, 1, 0.667f, 0.333f, 0, 0];
        Assert.Equal(expected, Enumerable.Range(0, 7).Select(i => MathF.Round(ring.GetHeat(new Vector2(1 + i, 10)), 3)));
        Assert.DoesNotContain(new Vector2(6, 10), ring.Cords);
        Assert.Contains(new Vector2(7, 10), ring.Cords); // Colder than cold, so it is kept as a cell without heat.
        Assert.False(ring.HasHeat(new Vector2(7, 10)));
        Assert.All(ring.Cords, cell => Assert.True(cell.X >= 0));
    }

    [Fact]
    public void A_threat_weighs_on_all_of_the_way_behind_it()
    {
        var threats = Map((2, 0.8f));

        var cone = HeatMapExtensions.GetTravelConeMaxHMap(threats, Vector2.Zero, [new Vector2(4, 0)], targetsFactors: null);

        // Columns 0 and 1 come before the threat and stay at 1. From column 2 on, the way is worth
        // 1 - 0.8 = 0.2, up to the target.
        Assert.Equal([1, 1, 0.2f, 0.2f, 0.2f], Heats(cone).Select(cell => MathF.Round(cell.Heat, 3)));
    }

    /// <summary>A row of cells.</summary>
    private static HeatMap Map(params (int X, float Heat)[] cells)
    {
        var map = new HeatMap(0);
        foreach (var (x, heat) in cells)
        {
            map.SetHeat(new Vector2(x, 0), heat);
        }

        return map;
    }

    /// <summary>
    /// Keeps the order of the map, which the tests on places rely on.
    /// </summary>
    private static IEnumerable<int> Columns(List<Vector2> cells) => cells.Select(cell => (int)cell.X);

    private static IEnumerable<(int X, float Heat)> Heats(HeatMap map) => map.Cords.Select(cell => ((int)cell.X, map.GetHeat(cell)));
}
