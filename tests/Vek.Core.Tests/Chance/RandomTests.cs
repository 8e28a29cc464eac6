/*
 * Tests the random generators by exact values for known seeds and by the limits and averages of
 * many draws. Random is built on a seed and offers integers, floats, strings, fields and points,
 * while NormalDeviationRandom takes no seed and gives a fixed sequence. Most tests use fixed
 * seeds, so a failure can be repeated; only the shuffle takes none.
 */
using Vek.Core.Chance;
using Vek.Core.Geometry;
using Vek.Core.Unplaced;

namespace Vek.Core.Tests.Chance;

public sealed class RandomTests
{
    [Theory]
    [InlineData(5, 1034376184, 1060293238, -1121715182)]
    [InlineData(4, -1082285767, -1089212087, -1098376139)]
    [InlineData(-7, 1049771062, -1103755425, 1030067225)]
    public void A_seed_always_gives_the_same_numbers(int seed, params int[] expected)
    {
        var generator = new LaggedFibonacci(seed);
        Assert.Equal(expected, expected.Select(_ => generator.NextInteger()));

        // Starting from another seed shows that Reseed leaves nothing of the earlier state behind.
        var random = new Random(1);
        random.Reseed(seed);
        var span = int.MaxValue;
        // A raw number is reduced to the span first and made positive afterwards, so -1121715182
        // becomes 1121715182. In the other order, Math.Abs would overflow on int.MinValue.
        Assert.Equal(expected.Select(number => Math.Abs(number % span)), expected.Select(_ => random.Range(0, span)));
    }

    [Fact]
    public void Draws_stay_in_their_range()
    {
        var random = new Random(3);
        var integers = Enumerable.Range(0, 2000).Select(_ => random.Range(-2, 3)).ToList();
        var floats = Enumerable.Range(0, 2000).Select(_ => random.Range(-2f, 3f)).ToList();

        // The upper bound is exclusive for integers: 3 never appears, and 2000 draws are plenty to
        // hit the five others.
        Assert.Equal([-2, -1, 0, 1, 2], integers.Distinct().Order());
        Assert.All(floats, number => Assert.InRange(number, -2f, 3f));
        Assert.InRange(floats.Average(), 0.3f, 0.7f);
        // An empty or reversed range gives its first argument, here 5, 7 and 2.
        Assert.Equal((5, 7, 2f), (random.Range(5, 5), random.Range(7, 3), random.Range(2f, 2f)));
        // The width of this range does not fit into an int, and the result is the lower bound.
        Assert.Equal(int.MinValue, random.Range(int.MinValue, int.MaxValue));
    }

    [Fact]
    public void Random_strings_are_alphanumeric_and_have_the_requested_length()
    {
        Assert.Matches("^[A-Za-z0-9]{32}$", new Random(1).String(32));
        Assert.Equal((string.Empty, string.Empty), (new Random(1).String(0), new Random(1).String(-3)));
    }

    /// <summary>
    /// The highest cell is the sum divided by the size, rounded up: 10 / 3 gives 4, and 100 / 7
    /// gives 15.
    /// </summary>
    [Theory]
    [InlineData(3, 10, 4)]
    [InlineData(5, 5, 1)]
    [InlineData(7, 100, 15)]
    public void A_field_spreads_its_sum_evenly(int size, int sum, int highest)
    {
        for (var i = 0; i < 50; i++)
        {
            var field = new Random(i).Field(size, sum);
            Assert.Equal((size, sum), (field.Length, field.Sum()));
            Assert.All(field, cell => Assert.InRange(cell, 1, highest));
        }
    }

    /// <summary>
    /// Each cell needs at least 1, so four cells cannot share a sum of 3. A size of 0 gives an
    /// empty field for any sum tried here.
    /// </summary>
    [Theory]
    [InlineData(4, 3)]
    [InlineData(0, 3)]
    [InlineData(0, 0)]
    public void A_sum_too_small_for_its_field_gives_an_empty_one(int size, int sum) => Assert.Empty(new Random(1).Field(size, sum));

    [Fact]
    public void The_normal_table_has_the_expected_values()
    {
        var random = new NormalDeviationRandom();
        var values = Enumerable.Range(0, 2000).Select(_ => random.MinusOneToOne()).ToList();

        Assert.Equal([-0.2158f, 0.2333f, 0.6947f], values.Take(3));
        Assert.Equal(0.2926f, values[^1]);
        Assert.Equal((-0.946, 0.991, 0.006), (Math.Round(values.Min(), 3), Math.Round(values.Max(), 3), Math.Round(values.Average(), 3)));
        Assert.InRange(Math.Sqrt(values.Average(value => (double)value * value)), 0.32, 0.34);
        // After 2000 draws the sequence has started over, so this draw uses the first value,
        // -0.2158, again. The arguments are a centre and a deviation, not two bounds: 10 - 2 *
        // 0.2158 = 9.5684.
        Assert.Equal(10 - 2 * 0.2158f, random.Range(10, 2), 5);
    }

    [Fact]
    public void A_shuffle_keeps_every_element()
    {
        var list = Enumerable.Range(0, 50).ToList();
        list.Shuffle();

        Assert.NotEqual(Enumerable.Range(0, 50), list);
        Assert.Equal(Enumerable.Range(0, 50), list.Order());
    }

    [Fact]
    public void Points_fall_into_the_ring_and_into_the_slice()
    {
        var random = new Random(9);
        var center = new Vector2(10, 20);
        for (var i = 0; i < 200; i++)
        {
            Assert.InRange(Vector2.Distance(center, random.PointFromCircle(center, 2, 5)), 1.999f, 5.001f);

            var inSlice = random.PointFromCirclPie(center, 2, 5, 90, 60) - center;
            Assert.InRange(inSlice.Length, 1.999f, 5.001f);
            // Direction 90 means Left here, and the width of 60 extends 30 degrees to either side.
            // The small margins absorb float rounding.
            Assert.InRange(Vector2.SignedAngle(Vector2.Left, inSlice), -30.01f, 30.01f);
        }
    }
}
