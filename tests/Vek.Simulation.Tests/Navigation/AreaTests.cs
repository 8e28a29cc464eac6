/*
 * Checks how an area is divided into sectors and how sectors are found by index, point,
 * neighborhood, rectangle and segment. The constructor lays sectors of 3 x 3 over an area of 10 x
 * 10, which takes four columns and four rows reaching to 12. Most results are turned into text by
 * Names, which keeps their order, so the order of sectors is checked too.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Navigation;

namespace Vek.Simulation.Tests.Navigation;

public sealed class AreaTests
{
    /// <summary>A 4 x 4 grid whose last column and row extend beyond the area.</summary>
    private readonly Area<Sector> _area = new();

    public AreaTests() => _area.Init(new Rect(0, 0, 10, 10), new Vector2(3, 3));

    [Fact]
    public void Sectors_are_numbered_column_by_column()
    {
        Assert.Equal(16, _area.Sectors.Length);
        var sector = _area.GetSector(2, 1)!;
        // The id is column * 4 + row: 2 * 4 + 1 = 9. Indexes outside the grid give null instead of
        // an exception.
        Assert.Equal((9, 6f, 9f, 3f, 6f), (sector.SectorId, sector.MinX, sector.MaxX, sector.MinY, sector.MaxY));
        Assert.Equal(12, _area.GetSector(3, 3)!.MaxY);
        Assert.Null(_area.GetSector(4, 0));
        Assert.Null(_area.GetSector(0, -1));
    }

    /// <summary>
    /// The border x = 3 still counts as column 0. Far points must be limited to the grid before the
    /// index is narrowed to a short, since 1e9 / 3 would not fit.
    /// </summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(3.0001f, 1)]
    [InlineData(0, 0)]
    [InlineData(-5, 0)]
    [InlineData(50, 3)]
    [InlineData(1e9f, 3)]
    [InlineData(float.NegativeInfinity, 0)]
    public void A_point_belongs_to_the_lower_of_two_sectors_and_outside_to_the_nearest(float x, short column)
    {
        _area.CalculateSectorIndexes(new Vector2(x, 1), out var indexX, out var indexY);
        Assert.Equal((column, 0), (indexX, indexY));
    }

    /// <summary>
    /// Neighbors missing at an edge are skipped without changing the order of the rest: sector 1,3
    /// in the top row gives the list of 1,1, moved up by two rows, minus its three upper entries.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "0,1 1,0 1,1")]
    [InlineData(1, 1, "1,2 0,2 0,0 0,1 1,0 2,1 2,2 2,0")]
    [InlineData(1, 3, "0,2 0,3 1,2 2,3 2,2")]
    public void Neighbors_come_in_a_fixed_order(int x, int y, string expected)
    {
        var found = new List<Sector>();
        foreach (var neighbor in _area.GetNeighbors(_area.GetSector(x, y)!))
            found.Add(neighbor);

        Assert.Equal(expected, Names(found));
    }

    /// <summary>
    /// The second rectangle spans x from -9 to 5 and y from 4 to 8, so it is cut to columns 0 and 1
    /// and covers rows 1 and 2.
    /// </summary>
    [Theory]
    [InlineData(4, 4, 1, 1, "1,1")]
    [InlineData(-9, 4, 14, 4, "0,1 0,2 1,1 1,2")]
    public void A_rectangle_touches_a_block_of_sectors(float x, float y, float width, float height, string expected) =>
        Assert.Equal(expected, Names(_area.GetSectors(new Rect(x, y, width, height))));

    /// <summary>
    /// From (1, 1) to (8, 4) the line crosses x = 3 at y = 1.86, y = 3 at x = 5.67 and x = 6 at y =
    /// 3.14, which gives 1,0 then 1,1 then 2,1.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1, 8, "0,0 0,1 0,2")]
    [InlineData(8, 1, 1, 2, "2,0 1,0 0,0")]
    [InlineData(1, 1, 9.5f, 9.5f, "0,0 0,1 1,1 1,2 2,2 2,3 3,3")] // through the corners
    [InlineData(1, 1, 8, 4, "0,0 1,0 1,1 2,1")]
    [InlineData(1, 1, 8, 3.1f, "0,0 1,0 2,0 2,1")] // cuts a corner
    [InlineData(-5, 1, 5, 1, "0,0 1,0")]
    [InlineData(1, 1, 1, 2, "0,0")]
    [InlineData(-5, 1, 1, 1, "")]
    public void A_segment_passes_sectors_in_its_order(float fromX, float fromY, float toX, float toY, string expected)
    {
        var passed = new List<Sector>();
        // Returning false lets the walk go on; its own result tells whether a handler stopped it.
        var isStopped = _area.ForEachSector(new Vector2(fromX, fromY), new Vector2(toX, toY), sector =>
        {
            passed.Add(sector);
            return false;
        });

        Assert.Equal(expected, Names(passed));
        Assert.False(isStopped);
    }

    [Fact]
    public void A_sector_walk_stops_when_the_handler_asks()
    {
        var calls = 0;
        // The segment passes three sectors, but the handler returns true on the second, so the
        // third is not visited.
        Assert.True(_area.ForEachSector(new Vector2(1, 1), new Vector2(1, 8), _ => ++calls == 2));
        Assert.Equal(2, calls);
    }

    /// <summary>
    /// A size of 0.01 is positive but would need 1000 columns and 1000 rows for this area.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.01f, 0.01f)]
    [InlineData(-1, 1)]
    public void Invalid_sector_sizes_are_rejected(float width, float height) =>
        Assert.Throws<ArgumentException>(() => _area.Init(new Rect(0, 0, 10, 10), new Vector2(width, height)));

    private static string Names(IEnumerable<Sector> sectors) =>
        string.Join(' ', sectors.Select(sector => $"{sector.IndexX},{sector.IndexY}"));
}
