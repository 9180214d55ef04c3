/*
 * Pins the conventions of the board's geometry with numbers that can be followed by hand. The y
 * axis points down, world angles are whole degrees clockwise from up, and areas include the tiles
 * on their edges. Rounding differs by method: some take halves to the even number and others cut
 * the fraction off, so the cases sit on those borders. Each test makes its own values, and none
 * depends on another.
 */
using System.Numerics;
using Engine.Board.Configs;
using Engine.Board.Geometry;

namespace Tests.Engine.Board;

public sealed class GeometryTests
{
    /// <summary>
    /// The last case is about 0.057 long, which would round to 0.1 if only the finished length were
    /// rounded. The expected 0 fits rounding the difference on each axis first.
    /// </summary>
    [Theory]
    [InlineData(3, 4, 5)]
    [InlineData(0.25f, 0, 0.2f)] // halves go to the even digit
    [InlineData(0.35f, 0, 0.3f)] // a little below 0.35 in single precision
    [InlineData(2.5f, 0, 2.5f)]
    [InlineData(0.04f, 0.04f, 0)]
    public void Distances_are_measured_in_tenths(float x, float y, float expected)
    {
        var point = new Vector2(x, y);

        Assert.Equal(expected, Vector2.Zero.DistanceTo(point), 0.00001f);
        // Compared without a tolerance: the distance must be the same from both ends.
        Assert.Equal(Vector2.Zero.DistanceTo(point), point.DistanceTo(Vector2.Zero));
    }

    [Theory]
    [InlineData(0, -1, 0)]
    [InlineData(1, -1, 45)]
    [InlineData(1, 0, 90)]
    [InlineData(0, 1, 180)]
    [InlineData(-1, 0, 270)]
    [InlineData(0, 0, 90)]
    public void World_angles_start_up_the_board_and_turn_clockwise(float x, float y, int expected)
    {
        // The zero vector has no direction and gets 90 by convention. It is left out of the check
        // below, which turns the angle back into a unit vector.
        Assert.Equal(expected, new Vector2(x, y).ToWorldAngle());
        if (x != 0 || y != 0)
        {
            Assert.Equal(0, Vector2.Distance(new Vector2(x, y).Normalize(1), Vector2Extensions.LookAtWorldAngle(expected)), 0.00001f);
        }
    }

    [Fact]
    public void Cartesian_angles_turn_up_when_measured_and_down_when_followed()
    {
        // The two methods are not inverses. Up is measured as 90, yet following 90 leads to a
        // positive y, which is down, so an angle passed from one to the other mirrors the
        // direction.
        Assert.Equal(90, new Vector2(0, -1).ToBoardCartesianAngle());
        Assert.Equal(1, Vector2Extensions.LookAtCartesianAngle(90).Y, 0.00001f);
    }

    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(1.5f, 2)]
    [InlineData(2.5f, 2)]
    [InlineData(-1.5f, -2)]
    [InlineData(1.4f, 1)]
    [InlineData(-1.6f, -2)]
    public void Tiles_are_the_nearest_and_for_halves_the_even_ones(float value, float expected) =>
        Assert.Equal(new Vector2(expected, 7), new Vector2(value, 7).Round());

    /// <summary>
    /// From 350, going over north, 10 is 20 degrees away and 320 is 30. With 330 both are 20 away,
    /// and the second argument wins the tie.
    /// </summary>
    [Theory]
    [InlineData(350, 10, 320, 10)]
    [InlineData(350, 10, 330, 330)] // as near: the second
    [InlineData(0, 179, 181, 181)]
    public void The_closest_angle_is_found_across_north(int current, int first, int second, int expected) =>
        Assert.Equal(expected, current.GetClosestAngle(first, second));

    [Fact]
    public void A_range_of_angles_never_wraps_through_north()
    {
        // The two bounds are put in order, so 350 and 20 mean 20 to 350. That leaves out 5 and
        // takes in 100, so a sector through north cannot be tested this way.
        Assert.False(5.IsWithinRange(350, 20));
        Assert.True(100.IsWithinRange(350, 20));
    }

    /// <summary>
    /// Both ends are rounded to tiles and included, and the path runs from the start to the end.
    /// Between (0, 0) and (3, 1) the height is a third and then two thirds, which gives rows 0 and
    /// 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 3, 1, "0,0 1,0 2,1 3,1")]
    [InlineData(0.4f, 0.4f, 0.6f, 0.6f, "0,0 1,1")]
    [InlineData(0.4f, 0.4f, 0.45f, 0.2f, "0,0")]
    [InlineData(2, 2, 0, 2, "2,2 1,2 0,2")]
    public void A_line_crosses_these_tiles(float fromX, float fromY, float toX, float toY, string expected) =>
        Assert.Equal(expected, string.Join(' ', new LinePathData(new(fromX, fromY), new(toX, toY)).Path.Select(c => $"{c.X},{c.Y}")));

    /// <summary>
    /// Length 4 reaches two tiles to either side of the point, five in all, and length 1 leaves
    /// only the point. A depth of 3 moves the line further from the origin, here from y 10 to 13.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 4, 0, "10,-2 10,-1 10,0 10,1 10,2")]
    [InlineData(0, 10, 2, 3, "1,13 0,13 -1,13")]
    [InlineData(10, 0, 1, 0, "10,0")]
    public void A_line_stands_across_the_way_to_a_point(float x, float y, float length, int depth, string expected) => Assert.Equal(
        expected,
        string.Join(' ', LinePathData.GetPerpendicularBase(Vector2.Zero, new(x, y), length, depth).Path.Select(c => $"{c.X},{c.Y}")));

    /// <summary>
    /// The mean of the four points is (3.5, 0.5), and (4, 0) lies nearest to it.
    /// </summary>
    [Fact]
    public void Parallel_lines_meet_in_the_most_central_of_their_points() =>
        Assert.Equal(new Vector2(4, 0), Vector2Extensions.FindIntersection(new(0, 0), new(4, 0), new(1, 1), new(9, 1)));

    [Fact]
    public void An_area_takes_its_corners_in_any_order()
    {
        var area = new AreaData(new Vector2(3.7f, 9), new Vector2(1.2f, 4.9f));

        // The corners are sorted and their fractions cut off. The text gives the centre and then
        // the size in tiles: x from 1 to 3 is three wide, y from 4 to 9 is six high.
        Assert.Equal(("(2,6,3,6)", new Vector2(1, 4), new Vector2(3, 9)), (area.ToString(), area.From, area.To));
        Assert.Equal((new Vector2(8, 8), new Vector2(12, 11)), Corners(new AreaData(new Vector2(10, 10), 4, 3)));
        // On a board 56 wide the columns run from 0 to 55, so 0 to 4 becomes 55 to 51, and the
        // corners are sorted again.
        var mirrored = new AreaData(new Vector2(0, 0), new Vector2(4, 26)).Mirror(new Vector2(56, 27));
        Assert.Equal((new Vector2(51, 0), new Vector2(55, 26)), Corners(mirrored));
    }

    [Fact]
    public void A_point_outside_an_area_is_drawn_in_towards_the_centre()
    {
        var area = new AreaData(new Vector2(0, 0), new Vector2(20, 10));

        Assert.Equal(new Vector2(20, 5), area.GetInside(new Vector2(90, 5)));
        Assert.Equal(new Vector2(10, 0), area.GetInside(new Vector2(10, -8)));
        // The far corner belongs to the area, so it comes back unchanged.
        Assert.Equal(new Vector2(20, 10), area.GetInside(new Vector2(20, 10)));
    }

    [Theory]
    [InlineData(2, 2, 5, 5, true)] // one tile is enough
    [InlineData(3, 0, 5, 2, false)]
    [InlineData(0, -4, 2, -1, false)]
    public void Areas_overlap_when_they_share_a_tile(float left, float top, float right, float bottom, bool expected)
    {
        var (area, other) = (new AreaData(Vector2.Zero, new(2, 2)), new AreaData(new(left, top), new(right, bottom)));

        // Asked both ways, since the answer must not depend on which area is the receiver.
        Assert.Equal((expected, expected), (area.IsOverlap(other), other.IsOverlap(area)));
    }

    /// <summary>
    /// The centre is (10, 10) and the point lies (3.5, 0.5) from it. A clockwise quarter turn makes
    /// that (-0.5, 3.5), so (9.5, 13.5), and cutting the fractions gives (9, 13).
    /// </summary>
    [Fact]
    public void A_quarter_turn_around_the_centre_of_an_area_leads_from_its_right_to_its_bottom() =>
        Assert.Equal(new Vector2(9, 13), new AreaData(new(8, 8), new(12, 12)).RotateAroundCenter(new(13.5f, 10.5f), 90));

    private static (Vector2 From, Vector2 To) Corners(AreaData area) => (area.From, area.To);
}
