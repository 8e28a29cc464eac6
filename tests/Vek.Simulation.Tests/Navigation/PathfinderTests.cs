/*
 * Checks the heap and the A* search that finds paths over a passability map. Maps are drawn by
 * AsciiMaps, and a found path is marked on the same drawing, so a failure shows both routes.
 */
using Vek.Simulation.Navigation;
using Vek.Testing;

namespace Vek.Simulation.Tests.Navigation;

public sealed class PathfinderTests
{
    [Fact]
    public void A_heap_pops_the_smallest_element_first()
    {
        var heap = new MinHeap<int>();
        foreach (var number in new[] { 5, 3, 8, 1, 9, 2 })
            heap.Add(number);

        Assert.Equal(1, heap.Peek());
        Assert.Equal([1, 2, 3, 5, 8, 9], Enumerable.Range(0, 6).Select(_ => heap.Remove()));

        // The heap is empty at this point, so the reversed order applies to all of its later
        // elements.
        heap.SetComparer((a, b) => b.CompareTo(a));
        heap.Add(4);
        heap.Add(6);
        Assert.Equal(6, heap.Peek());
        heap.Clear();
        Assert.Equal("pathfinder :: the heap is empty", Assert.Throws<InvalidOperationException>(() => heap.Remove()).Message);
    }

    /// <summary>
    /// Entering a sector costs 255 minus its weight: four sectors of '3' cost 4 * 30 = 120, the
    /// best ground nothing. A wall costs 32,767, so it is crossed only if no other way exists.
    /// </summary>
    [Theory]
    [InlineData("..../....", "..../****", 0)]
    [InlineData("...../..#../..#..", "..*../.*#*./*.#.*", 0)]
    [InlineData("..#../..#..", "..#../*****", 32_767)]
    [InlineData("...../.333.", ".***./*333*", 0)]
    [InlineData("333333/.3333.", "333333/******", 120)]
    public void The_path_is_cheap_and_crosses_a_wall_only_when_there_is_no_gap(string layout, string expected, int cost)
    {
        var map = new MapPassability(AsciiMaps.Draw(layout));
        var end = map.GetSector(map.MaxIndexX, 0)!;

        var path = new PathfinderAStar().FindSectorsAStar(map, map.GetSector(0, 0)!, end);

        // The search leaves the total cost in the end sector, so it is read only afterwards.
        Assert.Equal((expected, cost), (AsciiMaps.Mark(layout, path), end.Cost));
    }

    [Fact]
    public void Only_the_end_of_a_very_long_path_is_kept()
    {
        var map = new MapPassability(AsciiMaps.Draw(new string('.', 300)));
        using var log = new LogCapture();

        var path = new PathfinderAStar().FindSectorsAStar(map, map.GetSector(0, 0)!, map.GetSector(299, 0)!);

        // Sectors 44 to 299 remain, so the path no longer begins at the requested start; the
        // search logs this and still returns.
        Assert.Equal((256, 299), (path.Count, path[^1].IndexX));
        Assert.EndsWith("pathfinder :: max path size is reached, size = 256", Assert.Single(log.Errors));
    }
}
