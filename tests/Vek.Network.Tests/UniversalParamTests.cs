using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Network.Tests;

public class UniversalParamTests
{
    [Fact]
    public void The_frameworks_tags_are_fixed()
    {
        Type[] types =
        [
            typeof(UnknownObject), typeof(bool), typeof(byte), typeof(int), typeof(float), typeof(long), typeof(short), typeof(double),
            typeof(string), typeof(byte[]), typeof(int[]), typeof(short[]), typeof(float[]), typeof(string[]), typeof(DataTable),
        ];
        Assert.Equal(Enumerable.Range(0, 15), types.Select(type => (int)UniversalParam.GetParamData(type)!.ParamTypeIndex));
    }

    [Fact]
    public void A_value_is_serialized_after_its_tag()
    {
        Assert.Equal("08 02 61 62", new UniversalParam { Value = "ab" }.Bytes());
        Assert.Equal("ab", new UniversalParam().ReadFrom("08 02 61 62").Value);
        Assert.StartsWith("09 FF 01", new UniversalParam { Value = Enumerable.Repeat((byte)1, 255).ToArray() }.Bytes());
        Assert.Throws<InvalidOperationException>(() => new UniversalParam { Value = new byte[256] }.Bytes());
    }

    [Fact]
    public void An_unregistered_type_is_refused_and_the_old_value_stays()
    {
        using var log = new LogCapture();
        var param = new UniversalParam { Value = 7 };
        Assert.Equal("Cannot set value to Rect", Assert.Throws<NotSupportedException>(() => param.Value = default(Rect)).Message);
        Assert.StartsWith(
            "[Error] Cannot set value to Rect; registered params = UnknownObject => 0; Boolean => 1; ", Assert.Single(log.Errors));
        Assert.Equal(7, param.Value);
    }

    [Theory]
    [InlineData("FA 01", false)]
    [InlineData("00 01", false)] // reserved for unknown values and never sent
    [InlineData("00 00 FA 01", true)]
    public void An_unknown_tag_without_a_length_ends_the_reading(string bytes, bool hasLength)
    {
        using var log = new LogCapture();
        var param = new UniversalParam { Value = 7, SupportUnknownTypes = hasLength };
        Assert.Throws<InvalidDataException>(() => param.ReadFrom(bytes));
        Assert.Equal(["[Error] Cannot read param with index " + (bytes.Contains("FA") ? 250 : 0)], log.Errors);
        Assert.False(param.IsInitialized);
    }

    [Fact]
    public void A_table_has_a_length_before_each_key_and_value()
    {
        var table = new DataTable { ["k"] = true };
        var param = new DataTableParam { Value = table };
        const string Bytes = "01 00 03 00 08 01 6B 02 00 01 01";
        Assert.Equal(Bytes, param.Bytes());
        Assert.Equal(table, new DataTableParam().ReadFrom(Bytes).Value);

        param.Value["k"] = false;
        Assert.Equal(true, table["k"]);
        Assert.Equal("01 07 05 00 03 07 00 00 00", new ByteTableParam { Value = new() { [7] = 7 } }.Bytes());
    }

    [Fact]
    public void Values_of_unknown_types_are_sent_on_unchanged()
    {
        var bytes = "01 00 02 00 01 01 05 00 FA 01 02 03 04"; // true => four bytes
        var param = new DataTableParam().ReadFrom(bytes);
        Assert.Equal([0xFA, 1, 2, 3, 4], Assert.IsType<UnknownObject>(param.Value[true]).Data);
        Assert.Equal(bytes, param.Bytes());
    }

    [Fact]
    public void An_unset_table_is_created_on_first_access()
    {
        using var log = new LogCapture();
        var param = new DataTableParam { DebugData = "shots" };
        Assert.Equal("00 00", param.Bytes());
        Assert.Equal(["[Error] DataTableParam value not seted, debug data = shots"], log.Errors);

        param.Value["k"] = 1;
        Assert.True(param.IsInitialized);
    }

    [Fact]
    public void Tables_nest_thirty_two_levels_deep()
    {
        // Each level: one entry, true => the next table; the innermost is empty.
        static string Nested(int levels) => string.Concat(Enumerable.Repeat("01 00 02 00 01 01 00 00 0E ", levels - 1)) + "00 00";

        var param = new DataTableParam().ReadFrom(Nested(32));
        Assert.Equal(new DataTableParam { Value = param.Value }.Bytes().Length, Nested(32).Length);

        Assert.Throws<InvalidDataException>(() => new DataTableParam().ReadFrom(Nested(33)));
        Assert.Throws<InvalidDataException>(() => new DataTableParam().ReadFrom(Nested(29_000)));
        new DataTableParam().ReadFrom(Nested(32)); // a refusal leaves nothing behind
    }

    [Fact]
    public void A_relay_passes_on_what_it_does_not_understand()
    {
        const string Array = "02 00 03 07 00 00 00 08 02 61 62";
        var sender = new WhateverArray.Sender(32_767) { Value = [7, "ab"] };
        Assert.Equal("0B 00 " + Array, sender.Bytes());

        var relay = new WhateverArray.Sender(32_767);
        Assert.Throws<InvalidOperationException>(() => relay.Data);
        var onward = new WhateverArray.Receiver { Data = relay.ReadFrom(sender.Bytes()).Data };
        Assert.Equal(Array, onward.Bytes());
        Assert.Equal([7, "ab"], new WhateverArray.Receiver().ReadFrom(Array).Value!);

        sender.Value = [true];
        Assert.Equal("04 00 01 00 01 01", sender.Bytes());
        Assert.Throws<InvalidOperationException>(() => new WhateverArray.Sender(3) { Value = [7] }.Bytes());
    }
}
