/*
 * Tests Range, the lookup of values by range in RangeValueList, and the check whether all ranges
 * of a list overlap.
 */
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Testing;

namespace Vek.Core.Tests.Collections;

public sealed class RangeTests
{
    [Fact]
    public void A_number_gets_the_value_of_the_first_range_that_holds_it()
    {
        var list = JsonConvert.DeserializeObject<RangeValueList<float, float>>(
            """{"Distribution":[{"Range":{"Min":0,"Max":10},"Value":1},{"Range":{"Min":10,"Max":20},"Value":2}]}""")!;

        // 10 lies in both ranges, and the earlier one wins.
        Assert.Equal((1f, 2f), (list.GetValue(10), list.GetValue(15)));

        using var log = new LogCapture();
        // 25 lies in no range: the lookup logs an error and gives 1, the value of the first range.
        // An empty list gives the default, 0.
        Assert.Equal(1, list.GetValue(25));
        Assert.StartsWith("[Error] range value list :: cannot find any value for 25 items = ", log.Lines.Single());
        Assert.Equal(0, new RangeValueList<int, int>().GetValue(1));
    }

    [Fact]
    public void Range_bounds_are_inclusive_with_a_tolerance_for_floats()
    {
        Assert.True(new Range<int>(1, 3).IsFit(3));
        Assert.False(new Range<int>(1, 3).IsFit(4));
        // 1.00005 exceeds the bound by 0.00005 and passes, while an excess of 0.01 does not.
        Assert.True(new Range<float>(0, 1).IsFit(1.00005f));
        Assert.False(new Range<float>(0, 1).IsFit(1.01f));
        Assert.Equal("{ min = 1, max = 5 }", new Range<int>(1, 5).ToString());
    }

    [Theory]
    [InlineData(true, 1, 5, 5, 9)]
    [InlineData(false, 1, 4, 5, 9)]
    [InlineData(false, 3, 1, 1, 3)] // upside down: it does not even agree with itself
    public void Ranges_correspond_when_every_pair_overlaps(bool expected, int min1, int max1, int min2, int max2)
    {
        // 1 to 5 and 5 to 9 share the 5, which is enough. An empty list passes, as it has no pair
        // that could fail.
        Assert.Equal(expected, new List<Range<int>> { new(min1, max1), new(min2, max2) }.IsCorresponds());
        Assert.True(new List<Range<int>>().IsCorresponds());
    }
}
