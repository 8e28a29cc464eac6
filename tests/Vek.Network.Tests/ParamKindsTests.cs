/*
 * Pins the bytes that the param types write, and what they do with unset, out-of-range or
 * malformed values. The main theory takes its cases from a table and drives them through
 * IObjectParam: set, write, clean up, read back. The other tests cover what differs between types:
 * limits, rounding, clocks, fixed sizes and JSON type names. Changing an expected byte string here
 * means changing the wire format, which both ends of a connection must share.
 */
using Vek.Core.Geometry;
using Vek.Core.Identifiers;
using Vek.Core.Json;
using Vek.Core.Numbers;
using Vek.Core.Time;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Network.Tests;

public class ParamKindsTests
{
    /// <summary>
    /// Spreads -10 to 10 over the 65,536 values of a short: -10 is written as -32768 (00 80) and 10
    /// as 32767 (FF 7F), so one step is about 0.0003.
    /// </summary>
    private static readonly ShortFloatConverter Tens = new(-10, 10);

    /// <summary>
    /// Holds a label, an empty param, a value and the expected bytes, with numbers in little-endian
    /// order. The width of an array's count follows from the declared maximum and not from the
    /// actual length: one byte for 200 and 255, two for 256 and 32,767, four for 32,768. Both ends
    /// must therefore declare the same maximum, or the reader takes the count from the wrong bytes.
    /// </summary>
    public static TheoryData<string, BaseParam, object, string> Kinds { get; } = new()
    {
        { "bool", new BoolParam(), true, "01" },
        { "byte", new ByteParam(), (byte)200, "C8" },
        { "short", new ShortParam(), (short)-2, "FE FF" },
        { "int", new IntParam(), 7, "07 00 00 00" },
        { "long", new LongParam(), 7L, "07 00 00 00 00 00 00 00" },
        { "float", new FloatParam(), 1.5f, "00 00 C0 3F" },
        { "double", new DoubleParam(), -2.25, "00 00 00 00 00 00 02 C0" },
        { "string", new StringParam(), "abc", "03 61 62 63" },
        { "a byte for a float", new ByteFloatParam(new ByteFloatConverter(0, 1)), 1f, "FF" },
        { "a short for a float", new ShortFloatParam(Tens), 10f, "FF 7F" },
        { "two shorts for a vector", new ShortVector2Param(Tens, Tens), new Vector2(-10, 10), "00 80 FF 7F" },
        { "a vector", new Vector2Param(), new Vector2(1.5f, 0), "00 00 C0 3F 00 00 00 00" },
        { "a point in space", new Vector3Param(), new Vector3(0, 1.5f, 0), "00 00 00 00 00 00 C0 3F 00 00 00 00" },
        { "a turn", new QuaternionParam(), new Quaternion(0, 0, 0, 1.5f), "00 00 00 00 00 00 00 00 00 00 00 00 00 00 C0 3F" },
        { "bytes, small maximum", new ByteArrayParam(255), new byte[] { 1, 2 }, "02 01 02" },
        { "ints, small maximum", new IntArrayParam(200), new[] { 1 }, "01 01 00 00 00" },
        { "shorts, medium maximum", new ShortArrayParam(256), new short[] { 1 }, "01 00 01 00" },
        { "floats, large maximum", new FloatArrayParam(32_768), new[] { 1.5f }, "01 00 00 00 00 00 C0 3F" },
        { "texts", new StringArrayParam(32_767), new[] { "a", "" }, "02 00 01 61 00" },
        { "an address", new EndpointParam(), "10.0.0.1", "0A 00 00 01" },
        { "a platform", new PlatformTypeParam(), PlatformType.Standalone, "03" },
        { "a day as a short", new GenericShortParam<DayOfWeek>(default), DayOfWeek.Friday, "05 00" },
        { "a day as an int", new GenericIntParam<DayOfWeek>(default), DayOfWeek.Friday, "05 00 00 00" },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Every_param_type_serializes_to_the_expected_bytes_and_round_trips(string kind, BaseParam param, object value, string bytes)
    {
        // The untyped interface lets one test body serve all the rows; a param without it fails
        // with the label of its row.
        var boxed = param as IObjectParam ?? throw new ArgumentException(kind);
        Assert.False(param.IsInitialized);
        boxed.Value = value;
        Assert.Equal(bytes, param.Bytes());

        // Clears the value first, so that the comparison below can only succeed with what was read
        // from the bytes.
        param.Cleanup();
        Assert.False(param.IsInitialized);
        Assert.Equal(value, ((IObjectParam)param.ReadFrom(bytes)).Value);
        // A plain object can't be cast to the param's type; ThrowsAny also accepts exceptions
        // derived from SystemException, such as InvalidCastException.
        Assert.ThrowsAny<SystemException>(() => boxed.Value = new object());
    }

    [Fact]
    public void Out_of_bounds_values_are_rejected_and_keep_the_old_value()
    {
        // The upper bound itself is allowed, and a refused assignment leaves the earlier 10 in
        // place.
        var bounded = new IntParam(0, 10) { Value = 10 };
        Assert.Throws<ArgumentOutOfRangeException>(() => bounded.Value = 11);
        Assert.Equal(10, bounded.Value);

        IIntegerParam single = new ByteParam();
        Assert.Throws<ArgumentOutOfRangeException>(() => single.Value = 256);
        // Unlike the byte, the short doesn't refuse an integer that is too large but keeps its low
        // 16 bits: 70,000 - 65,536 = 4,464.
        IIntegerParam wrapping = new ShortParam();
        wrapping.Value = 70_000;
        Assert.Equal(4_464, wrapping.Value);

        var packed = new ByteFloatParam(new ByteFloatConverter(0, 1));
        var refusal = Assert.Throws<ArgumentOutOfRangeException>(() => packed.Value = 1.5f);
        Assert.Contains("value = 1.5; min = 0 max = 1", refusal.Message);
    }

    [Fact]
    public void An_unset_value_is_reported()
    {
        using var log = new LogCapture();
        var param = new StringParam { OwnerData = "Letter", DebugData = "greeting" };
        // ValueOrDefault must be read first, while the log is still empty, to show that it stays
        // silent where Value logs an error for the same result.
        Assert.Equal("", param.ValueOrDefault);
        Assert.Empty(log.Errors);

        Assert.Equal("", param.Value);
        Assert.StartsWith("[Error] Calling value of no initialized param StringParam Letter greeting ", Assert.Single(log.Errors));
        // This type has no fallback value: reading it unset throws instead of logging.
        Assert.Equal("Not initialized", Assert.Throws<InvalidOperationException>(() => new PlatformTypeParam().Value).Message);
    }

    [Fact]
    public void Packed_floats_are_stable_and_clamped_to_their_range()
    {
        // Step 2 lies at -10 + 32,770 * 20 / 65,535, about 0.00076, and is read as exactly 0; step
        // 3, about 0.00107, is kept. Without this a zero wouldn't survive the round trip, as no
        // step falls on it.
        Assert.Equal(0f, new ShortFloatParam(Tens).ReadFrom("02 00").Value);
        Assert.Equal(0.00107f, new ShortFloatParam(Tens).ReadFrom("03 00").Value, 5);

        using var log = new LogCapture();
        // Assigning 11 logs the range error and then a second one for the param, but doesn't
        // throw; the first component is sent as the maximum, 10.
        var param = new ShortVector2Param(Tens, Tens) { Value = new Vector2(11, 0) };
        Assert.Equal(["[Error] value is invalid: cur = 11 min = -10 max = 10", "[Error] Parameter is not valid"], log.Errors);
        Assert.StartsWith("FF 7F", param.Bytes());
    }

    [Fact]
    public void A_direction_keeps_its_angle_only()
    {
        // The length 5 is lost at once, before any serialization: the getter already returns a
        // unit vector.
        var param = new ShortDirectionParam { Value = new Vector2(0, 5) };
        Assert.Equal(Vector2.Up, param.Value);

        param.Value = new Vector2(1, 0);
        // FF BF is the short -16,385, which lies 16,383 steps above the smallest short. An exact
        // quarter of 65,535 would be 16,383.75, hence the comparison to three decimals below.
        Assert.Equal("FF BF", param.Bytes()); // a quarter of the circle, clockwise
        var received = new ShortDirectionParam().ReadFrom("FF BF").Value;
        Assert.Equal(1, received.x, 3);
        Assert.Equal(0, received.y, 3);
    }

    [Fact]
    public void A_timestamp_is_the_senders_clock_at_the_moment_of_sending()
    {
        // A received time is returned as it came, without being replaced by the local clock.
        var param = new TimestampParam(isOptional: true).ReadFrom("05 00 00 00 00 00 00 00");
        Assert.Equal(5, param.Value);

        var before = TimeInfo.LocalTimestamp;
        // Writing ignores the stored 5 and takes the current time, so the value read back lies
        // between the two clock readings. The upper limit is evaluated after the value, as C#
        // evaluates arguments from left to right.
        param.ReadFrom(param.Bytes());
        Assert.InRange(param.Value, before, TimeInfo.LocalTimestamp);
        param.Cleanup();
        Assert.True(param.IsInitialized);
        Assert.InRange(param.Value, before, TimeInfo.LocalTimestamp); // as a client in the server's own process gets it, without any bytes
    }

    [Fact]
    public void An_array_above_its_maximum_is_not_sent()
    {
        var writer = new BinaryCacheWriter(1000);
        // The setter accepts 256 bytes although the maximum is 255; the check comes in Write,
        // before the first byte, so the writer is left empty and not with half a param.
        var param = new ByteArrayParam(255) { Value = new byte[256] };
        Assert.Equal("Wrong array size", Assert.Throws<InvalidOperationException>(() => param.Write(writer)).Message);
        Assert.Equal(0, writer.Size);
        // A null array is written like an empty one, as a count of zero.
        Assert.Equal("00", new IntArrayParam(5) { Value = null }.Bytes());
    }

    [Fact]
    public void A_fixed_block_always_has_its_size()
    {
        var param = new FixedByteArrayParam(2);
        // An array of the wrong length is ignored, whether too long or too short: the block keeps
        // its earlier content, here zeros and further down 01 02. No count is written, so the
        // reader relies on the declared size.
        param.Value = [1, 2, 3];
        Assert.True(param.IsInitialized);
        Assert.Equal("00 00", param.Bytes());

        param.Value = [1, 2];
        param.Value = [3];
        Assert.Equal("01 02", param.Bytes());
    }

    [Theory]
    [InlineData("10.0.1", "00 00 00 00")]
    [InlineData("", "00 00 00 00")]
    [InlineData("10.0.0.256", null)]
    [InlineData("10.0.0.x", null)]
    public void An_address_is_serialized_as_four_numbers(string address, string? bytes)
    {
        // The setter takes any text; parsing happens on writing. Without four parts the address
        // becomes four zeros, while a part that isn't a number from 0 to 255 throws.
        var param = new EndpointParam { Value = address };
        if (bytes == null)
            Assert.ThrowsAny<SystemException>(() => param.Bytes());
        else
            Assert.Equal(bytes, param.Bytes());
    }

    [Fact]
    public void A_channel_is_serialized_by_name_and_type()
    {
        Assert.Null(new ServiceChannelParam().Value);

        var param = new ServiceChannelParam(new BaseServiceChannel("ab", ServiceChannelType.Topic));
        // The name with its length comes first, then one byte for the type, 01 for a topic.
        Assert.Equal("02 61 62 01", param.Bytes());
        var channel = new ServiceChannelParam().ReadFrom("02 61 62 01").Value!;
        Assert.Equal(("ab", ServiceChannelType.Topic), (channel.Name, channel.Type));
    }

    [Fact]
    public void A_JSON_record_names_only_registered_classes()
    {
        var param = new JsonParam<Note> { Value = new Note { Text = "hi" } };
        var text = """{"$type":"network_test_note","Text":"hi"}""";
        // The text is ASCII, so its 41 characters are 41 bytes and the length fits into a single
        // byte (29).
        Assert.Equal(((byte)text.Length).ToString("X2") + " " + Wire.Text(System.Text.Encoding.UTF8.GetBytes(text)), param.Bytes());
        Assert.Equal("hi", param.Value!.Text);

        var hostile = new StringParam { Value = """{"$type":"System.IO.FileInfo, System.Runtime","Text":"hi"}""" };
        // Reading only stores the text, so nothing fails here; the type name is resolved, and
        // refused, when Value is called.
        param.ReadFrom(hostile.Bytes());
        Assert.ThrowsAny<Newtonsoft.Json.JsonException>(() => param.Value);
    }

    /// <summary>
    /// This name goes into "$type" in place of the .NET class name, so the class can be renamed
    /// without changing the format.
    /// </summary>
    [JsonType("network_test_note")]
    public sealed class Note
    {
        public string Text { get; set; } = "";
    }
}
