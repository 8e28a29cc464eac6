using Grimtread.Model.Chance;
using Vek.Testing;

namespace Grimtread.Model.Tests.Chance;

public sealed class WeightCalculatorTests
{
    [Fact]
    public void Elements_are_drawn_in_proportion_to_their_weight()
    {
        Random.Instance.Reseed(1);
        var drawn = Enumerable.Range(0, 4000).Select(_ => WeightCalculator.GetRandomElement([1, 0, 3], weight => weight)).ToList();

        Assert.InRange(drawn.Count(weight => weight == 1), 850, 1150);
        Assert.DoesNotContain(0, drawn);
    }

    [Fact]
    public void No_elements_or_zero_weights_return_null_and_log_an_error()
    {
        using var log = new LogCapture();

        Assert.All((string[]?[])[null, [], ["a", "b"]], items => Assert.Null(WeightCalculator.GetRandomElement(items, _ => 0)));
        Assert.Equal(Enumerable.Repeat("[Error] Collection count and weights must be greater than 0", 3), log.Errors);
    }
}
