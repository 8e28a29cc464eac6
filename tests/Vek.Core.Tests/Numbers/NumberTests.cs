/*
 * Pins the arithmetic of the number helpers: floats with modifiers, floats packed into one or two
 * bytes, and angles wrapped into a range. Where a helper reports bad input through the log, a
 * LogCapture is opened so that the result and the report are checked together.
 */
using Vek.Core.Numbers;
using Vek.Core.Unplaced;
using Vek.Testing;

namespace Vek.Core.Tests.Numbers;

public sealed class NumberTests
{
    [Fact]
    public void Additive_modifiers_are_applied_before_multipliers()
    {
        var speed = new ModifiableFloat(10);
        speed.SetAdder(1, 5);
        speed.SetMultiplier(1, 2);
        speed.SetMultiplier(2, 0.5f);
        // (10 + 5) * 2 * 0.5 = 15.
        Assert.Equal(15, speed.Value);
        // Setting a key again replaces its multiplier: (10 + 5) * 3 * 0.5 = 22.5.
        speed.SetMultiplier(1, 3);
        Assert.Equal(22.5f, speed.Value);

        using var log = new LogCapture();
        // Removing an unknown key only logs an error and leaves the value alone.
        speed.RemoveAdder(7);
        speed.RemoveMultiplier(7);
        Assert.Equal(["[Error] Cannot find Adder", "[Error] Cannot find multiplier "], log.Lines);
        Assert.Equal(22.5f, speed.Value);

        speed.RemoveMultiplier(1);
        // The adder 5 and the multiplier 0.5 remain, so (1 + 5) * 0.5 = 3. Reset then drops both
        // but keeps the base value of 1.
        speed.BaseValue = 1;
        Assert.Equal(3, speed.Value);
        speed.Reset();
        Assert.Equal(1, speed.Value);

        var mass = new ModifiableFloat.WithInvAndSqr(4);
        Assert.Equal((16, 0.25f), (mass.SqrValue, mass.InvValue));
    }

    [Theory]
    [InlineData(3f, 255, false)]
    [InlineData(1.5f, 127, false)]
    [InlineData(-0.1f, 0, true)]
    [InlineData(3.1f, 255, true)]
    [InlineData(float.NaN, 0, true)]
    public void A_float_of_a_known_range_packs_into_one_byte(float value, byte expected, bool isReported)
    {
        using var log = new LogCapture();

        // 1.5 / 3 * 255 = 127.5 is cut to 127. Values outside the range are clamped and reported,
        // and NaN is reported and becomes 0.
        Assert.Equal(expected, new ByteFloatConverter(0, 3, "zoom").ToByte(value));
        Assert.Equal(isReported ? [$"[Error] value = {value} should be between 0 and 3; zoom"] : [], log.Lines);
    }

    [Theory]
    [InlineData(-180f, -32768)]
    [InlineData(0f, -1)]
    [InlineData(180f, 32767)]
    [InlineData(181f, 32767)]
    [InlineData(-181f, -32768)]
    public void Two_bytes_keep_an_angle_to_a_hundredth(float value, short expected)
    {
        using var log = new LogCapture();
        var converter = new ShortFloatConverter(-180, 180);

        // The 360 degrees are spread over 65535 steps of about 0.0055 each, which is within the
        // tolerance of 0.01. Zero lies at step 32767.5, cut to 32767, and less 32768 that gives
        // -1.
        Assert.Equal(expected, converter.ToShort(value));
        Assert.InRange(converter.ToFloat(expected), Math.Clamp(value, -180, 180) - 0.01f, Math.Clamp(value, -180, 180) + 0.01f);
        Assert.Equal(converter.IsValid(value), log.Lines.Count == 0);
    }

    /// <summary>
    /// The range is 360 wide and includes its start but not its end: 725 - 720 = 5 and -900 + 720 =
    /// -180. For -1e-8, adding 360 rounds to exactly 360 in a float, which must still come out as
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(0, -360, 0)]
    [InlineData(0, 360, 0)]
    [InlineData(0, 725, 5)]
    [InlineData(0, -1, 359)]
    [InlineData(0, -1e-8, 0)]
    [InlineData(-180, 190, -170)]
    [InlineData(-180, -900, -180)]
    public void An_angle_wraps_into_its_range(float start, float angle, float expected) =>
        Assert.Equal(expected, new AngleNormalizer(start).Normalize(angle), 3);

    /// <summary>
    /// From 350 to 10 the difference of -340 becomes 20. An exact half turn gets the sign opposite
    /// to the plain difference: 270 - 90 = 180 gives -180.
    /// </summary>
    [Theory]
    [InlineData(350, 10, 20)]
    [InlineData(10, 350, -20)]
    [InlineData(90, 270, -180)]
    [InlineData(270, 90, 180)]
    public void A_turn_takes_the_shorter_way(float from, float to, float expected) =>
        Assert.Equal(expected, new AngleNormalizer(0).GetMinDelta(from, to), 3);
}
