/*
 * Pins the byte layout of parameter collections, lists and dictionaries, and how they treat unset
 * values. A collection writes a mask with one bit for each optional parameter, then its parameters
 * in declaration order, leaving out the optional ones that are unset. Bytes and ReadFrom turn the
 * objects into hex text and back, and the small nested classes supply the layouts under test.
 */
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Network.Tests;

public class CollectionParamsTests
{
    [Fact]
    public void A_record_sends_its_fields_in_declaration_order_after_the_mask()
    {
        var record = new Record();
        record.Number.Value = 5;
        record.Name.Value = "hi";
        record.IsOpen = true;
        // Mask 01 marks Name, the first optional field, as set and Level as unset. Then come 5 as
        // a little-endian int, the length 02 with "hi", and 01 for the flag.
        Assert.Equal("01 05 00 00 00 02 68 69 01", record.Bytes());

        var received = new Record().ReadFrom("01 05 00 00 00 02 68 69 01");
        Assert.Equal((5, "hi", false, true), (received.Number.Value, received.Name.Value, received.Level.IsInitialized, received.IsOpen));

        received.Cleanup();
        Assert.False(received.IsInitialized);
        Assert.False(received.Name.IsInitialized);
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(8, "81")]
    [InlineData(9, "81 01")]
    public void The_mask_has_a_byte_for_eight_optional_params(int amount, string mask)
    {
        var record = new ParamsCollection();
        // Flags 0, 7 and 8 are set. Eight flags give bits 0 and 7, hence 81; the ninth opens a
        // second byte with its bit 0, hence 01.
        for (var i = 0; i < amount; i++)
            record.Add(new ParamsCollectionFlag(isSet: i % 8 == 0 || i == 7));

        Assert.True(record.IsInitialized);
        Assert.Equal(mask, record.Bytes());
        record.ReadFrom(mask);
    }

    [Fact]
    public void An_unset_required_param_keeps_its_position()
    {
        using var log = new LogCapture();
        var record = new Record { OwnerData = "Letter" };
        Assert.False(record.IsValid);
        record.IsOpen = true;
        // The mask covers optional parameters only, so a reader could not tell that Number is
        // missing; four zero bytes hold its place and the flag after it stays aligned.
        Assert.Equal("00 00 00 00 00 01", record.Bytes());
        Assert.Equal(
            [
                "[Error] Param is invalid IntParam owner = Letter data = ",
                "[Error] Param is not initialized in Letter; type = Vek.Network.TransmitProtocol.IntParam; data = <unknown>",
            ],
            log.Errors);
    }

    [Fact]
    public void A_record_inside_a_record_is_present_once_its_required_params_are()
    {
        var letter = new Letter();
        Assert.Equal("00", letter.Bytes());

        letter.Record.Number.Value = 1;
        // Assigning false still counts as setting the value. The record is then complete: outer
        // mask 01, inner mask 00, the int 1 and the flag 00.
        letter.Record.IsOpen = false;
        Assert.Equal("01 00 01 00 00 00 00", letter.Bytes());
    }

    [Fact]
    public void An_uninitialised_param_field_is_a_declaration_error() =>
        Assert.Contains("Forgotten", Assert.Throws<InvalidOperationException>(() => new Unfinished()).Message);

    [Fact]
    public void A_list_sends_its_count_and_its_elements()
    {
        var list = new ArrayParam<ByteParam>(100, isOptional: true);
        Assert.True(list.IsInitialized);
        Assert.Equal("00", list.Bytes());

        list.Add([new ByteParam { Value = 1 }, new ByteParam { Value = 2 }]);
        Assert.Equal("02 01 02", list.Bytes());
        // Reading replaces the elements added before: the result is 3, 4, 5 without the earlier 1
        // and 2.
        Assert.Equal([3, 4, 5], list.ReadFrom("03 03 04 05").Params.Select(param => (int)param.Value));
        Assert.Empty(new ArrayParam<ByteParam>(256).ReadFrom("FF FF").Params);

        using var log = new LogCapture();
        // An unset element is refused when it is added, with both a log entry and an exception.
        var refusal = Assert.Throws<ArgumentException>(() => list.Add(new ByteParam { DebugData = "level" }));
        Assert.Equal("Param is not initialized ByteParam level", refusal.Message);
        Assert.Equal("[Error] Array param added param is not initialized ByteParam level", Assert.Single(log.Errors));

        // Add accepts these although the list was created with 100; the excess is reported only
        // when the list is written.
        list.Add(Enumerable.Repeat(new ByteParam { Value = 1 }, 300));
        Assert.Throws<ArgumentOutOfRangeException>(() => list.Bytes());
    }

    [Fact]
    public void A_dictionary_keeps_its_order()
    {
        var dictionary = new DictionaryParam<ShortParam, UniversalParam>(255);
        dictionary.Add(new ShortParam { Value = 2 }, new UniversalParam { Value = true });
        dictionary.Add(new ShortParam { Value = 1 }, new UniversalParam { Value = "ab" });
        // Count 02, then key 2 with type mark 01 and true, then key 1 with type mark 08, length 02
        // and "ab". Key 2 stays first because it was added first.
        const string Bytes = "02 02 00 01 01 01 00 08 02 61 62";
        Assert.Equal(Bytes, dictionary.Bytes());

        dictionary.Cleanup();
        Assert.Equal([true, "ab"], dictionary.ReadFrom(Bytes).Params.Values.Select(param => param.Value!));
    }

    /// <summary>
    /// Field order is the wire order, private fields included, so moving a field changes the
    /// expected bytes.
    /// </summary>
    private class Record : ParamsCollection
    {
        public readonly IntParam Number = new();
        public readonly StringParam Name = new(isOptional: true);
        public readonly ByteParam Level = new() { IsOptional = true };
        private readonly BoolParam _isOpen = new();

        public bool IsOpen
        {
            get => _isOpen.Value;
            set => _isOpen.Value = value;
        }
    }

    private sealed class Letter : ParamsCollection
    {
        public readonly Record Record = new() { IsOptional = true };
    }

    private sealed class Unfinished : ParamsCollection
    {
        /// <summary>
        /// The null is deliberate: constructing the class must throw and name this field.
        /// </summary>
        public readonly IntParam Forgotten = null!;
    }

    /// <summary>An optional parameter with an empty payload.</summary>
    private sealed class ParamsCollectionFlag : BaseParam
    {
        /// <summary>
        /// IsInitialized decides the mask bit, and Write adds nothing, so the mask is all that a
        /// collection of flags sends.
        /// </summary>
        public ParamsCollectionFlag(bool isSet)
            : base(isOptional: true) => IsInitialized = isSet;

        public override void Write(IWriter writer)
        {
        }

        public override void Read(IReader reader)
        {
        }
    }
}
