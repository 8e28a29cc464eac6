/*
 * Tests the containers that keep a limited number of recent entries: a ring, a stack, and three
 * that calculate a median, a mean and a trimmed mean. The samples are chosen so that an old entry
 * has to give way.
 */
using Vek.Core.Collections;
using Vek.Core.Unplaced;

namespace Vek.Core.Tests.Collections;

public sealed class SampleTests
{
    [Fact]
    public void A_ring_is_read_back_from_its_newest_entry()
    {
        var ring = new CyclicContainer<float>(3);
        Assert.Equal([0, 0, 0], ring);

        // The fourth value overwrites the 1 in a ring of three. Index 0 is the newest entry and
        // index 2 the oldest.
        for (var i = 1; i <= 4; i++)
            ring.Next = i;

        Assert.Equal((4, 3, 2), (ring.Current, ring.Previous, ring[2]));
        Assert.Equal([4, 3, 2], ring);
        Assert.Throws<ArgumentOutOfRangeException>(() => ring[3]);
        Assert.Throws<ArgumentOutOfRangeException>(() => ring[-1]);

        Assert.Equal(2, ring.Next); // reading it moves on too: the oldest is now the current one
        Assert.Equal([2, 4, 3], ring);
        // The operator moves on like reading Next: 3 was the oldest and becomes the current entry.
        ring++;
        Assert.Equal(3, ring.Current);
    }

    [Fact]
    public void A_full_stack_drops_its_oldest_entry()
    {
        var stack = new FixedSizeStack<string>(2);
        foreach (var shot in (string[])["A", "B", "C"])
            stack.Push(shot);

        Assert.Equal(["C", "B"], stack.GetEnumerable());
        Assert.False(stack.Contains("A"));
        Assert.Equal(("C", "B"), (stack.Pop(), stack.Peek()));
        stack.Pop();
        Assert.Equal("The Stack is empty", Assert.Throws<InvalidOperationException>(stack.Pop).Message);
        Assert.Throws<InvalidOperationException>(stack.Peek);
    }

    [Fact]
    public void The_median_is_the_upper_middle_of_the_last_samples()
    {
        var pings = new MedianStack<long>(4);
        Assert.Equal(0, pings.MedianValue);

        foreach (var ping in (long[])[40, 10, 30, 20])
            pings.AddSample(ping);
        // Sorted, the samples are 10, 20, 30, 40, and index 4 / 2 holds 30. The next sample, 5,
        // displaces 40, the oldest, and index 2 of 5, 10, 20, 30 is 20.
        Assert.Equal(30, pings.MedianValue);

        pings.AddSample(5);
        Assert.Equal((20, 4), (pings.MedianValue, pings.SamplesCount));
    }

    [Fact]
    public void The_mean_is_that_of_the_last_samples_and_always_a_number()
    {
        var rates = new AverageStack(3);
        Assert.Equal(0, rates.AvgValue);

        foreach (var rate in (double[])[1, 2, 3, 10])
            rates.AddSample(rate);
        // The first sample has gone, so this is (2 + 3 + 10) / 3.
        Assert.Equal(5, rates.AvgValue);

        rates.AddSample(double.PositiveInfinity);
        Assert.Equal(0, rates.AvgValue);
    }

    [Fact]
    public void A_trimmed_mean_leaves_out_the_extremes_and_drops_them_when_there_are_too_many()
    {
        var samples = new AverageContainer(3, 6);
        foreach (var sample in (double[])[100, 3, 1, 4, 2])
            samples.AddSample(sample);
        // Of 1, 2, 3, 4, 100 the middle three count: (2 + 3 + 4) / 3. The sixth sample reaches the
        // limit, and the container then cuts itself down to three.
        Assert.Equal(3, samples.AvgValue);

        samples.AddSample(200); // 1, 2 and 200 go
        Assert.Equal((3 + 4 + 100) / 3.0, samples.AvgValue);

        samples.Clear();
        samples.AddSample(8);
        // Fewer samples than the three to keep still give a mean.
        Assert.Equal(8, samples.AvgValue);
    }
}
