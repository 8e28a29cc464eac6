using System.Buffers.Binary;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Network.Tests;

public class HostileInputTests : IDisposable
{
    private readonly bool _wasErrorEnabled = Log.Settings.IsErrorEnabled;

    public HostileInputTests()
    {
        NetworkOperationFactory.Init(typeof(HostileInputTests).Assembly);
        Log.Settings.IsErrorEnabled = false;
    }

    public void Dispose() => Log.Settings.IsErrorEnabled = _wasErrorEnabled;

    [Theory]
    [InlineData("00 FF FF FF 7F")] // two billion numbers
    [InlineData("08 00 00 00 00 FF FF FF 7F")] // two billion names
    [InlineData("08 00 00 00 00 FF FF FF FF")] // minus one name
    [InlineData("10 00 00 00 00 FF FF FF 7F")] // two billion titles
    [InlineData("02 FF FF FF FF 07")] // a text of two gigabytes
    [InlineData("04 00 00 00 00 FF 7F")] // a table of 32,767 entries
    public void Counts_larger_than_the_data_do_not_allocate(string body)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(NetworkOperationFactory.Deserialize(Frame(NetworkOperationType.Event, body)));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    [Fact]
    public void Megabytes_of_noise_are_discarded_quickly()
    {
        var noise = new System.Random(1);
        var datagram = new byte[1_000_000];
        var processorTime = Environment.CpuUsage.TotalTime; // which other programs don't lengthen
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < 20; round++)
        {
            noise.NextBytes(datagram);

            // A valid frame header, so that the noise reaches the parameter readers.
            BinaryPrimitives.WriteInt32LittleEndian(datagram, datagram.Length - 4);
            datagram[4] = (byte)((int)NetworkOperationType.Event | (datagram.Length - 4) % 31 << 3);
            datagram[5] = 100;
            Receive(new BinaryCacheReader(datagram));
        }

        Assert.InRange((Environment.CpuUsage.TotalTime - processorTime).TotalSeconds, 0, 2);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000_000);
        Assert.IsType<PingOperation>(NetworkOperationFactory.Deserialize(Frame(NetworkOperationType.Ping, "")));
    }

    [Fact]
    public void A_frame_body_cannot_read_into_the_following_frames()
    {
        // Each small frame announces a text of 60,000 bytes, which only the rest of the datagram could hold.
        byte[] frame = [8, 0, 0, 0, (int)NetworkOperationType.Event | 8 << 3, 100, 1, 0, 0x02, 0xE0, 0xD4, 0x03];
        var reader = new BinaryCacheReader([.. Enumerable.Repeat(frame, 20_000).SelectMany(bytes => bytes)]);
        var before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Null(NetworkOperationFactory.Deserialize(reader));

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000);
        Assert.Equal(frame.Length * 19_999, reader.Remaining);
    }

    [Theory]
    [InlineData("01 00 02 00 01 01 09 00 F0 01 02")] // an unknown value that is cut off
    [InlineData("01 00 02 00 01 01 02 00 00 01")] // the tag that no sender writes
    public void A_table_with_an_impossible_value_is_refused(string table) =>
        Assert.Throws<InvalidDataException>(() => new DataTableParam().Read(Wire.Reader(table)));

    [Fact]
    public void Json_references_are_refused()
    {
        var json = new StringParam { Value = """{ "a": { "$id": "1" }, "b": { "$ref": "1" } }""" };
        var param = new JsonParam<Dictionary<string, Note>>().ReadFrom(json.Bytes());

        Assert.Throws<JsonSerializationException>(() => param.Value);
    }

    [Fact]
    public void Deeply_nested_values_never_crash_the_process()
    {
        UniversalParam.Register<Box>(() => new BoxParam());
        var tag = UniversalParam.GetParamData(typeof(Box))!.ParamTypeIndex;
        var boxes = new byte[NetworkConfig.MessageMaxSize];
        Array.Fill(boxes, tag);
        Assert.Throws<InvalidDataException>(() => new UniversalParam().Read(new BinaryCacheReader(boxes)));
    }

    [Fact]
    public void A_null_record_is_not_accepted_in_a_table()
    {
        UniversalParam.Register<Note>(() => new JsonParam<Note>());
        var tag = UniversalParam.GetParamData(typeof(Note))!.ParamTypeIndex;
        var table = Wire.Reader($"01 00 02 00 01 01 06 00 {tag:X2} 04 6E 75 6C 6C"); // true => "null"
        Assert.Throws<InvalidDataException>(() => new DataTableParam().Read(table));
    }

    [Fact]
    public void Keys_made_to_collide_have_hash_codes_of_their_own()
    {
        // The default hash code of a long XORs its halves, which gives 0 for all of these.
        var keys = Enumerable.Range(0, 1000).Select(index => (object)((long)index << 32 | (uint)index));
        Assert.InRange(keys.Select(new DataTable().Comparer.GetHashCode).Distinct().Count(), 990, 1000);
    }

    // Reads frame by frame like a server: an exception drops the rest of the datagram.
    private static void Receive(BinaryCacheReader reader)
    {
        try
        {
            while (!reader.IsEndOfData)
                NetworkOperationFactory.Deserialize(reader);
        }
        catch (Exception)
        {
            // the datagram is dropped
        }
    }

    private static BinaryCacheReader Frame(NetworkOperationType type, string body)
    {
        var bytes = Convert.FromHexString(body.Replace(" ", ""));
        var length = bytes.Length + 4;
        byte[] code = type == NetworkOperationType.Event ? [100] : [0];
        return new BinaryCacheReader(
            [.. BitConverter.GetBytes(length), (byte)((int)type | length % 31 << 3), .. code, 0, 0, .. bytes]);
    }

    /// <summary>A sample game type that holds a value of any type, as a filter does.</summary>
    private sealed record Box(object? Content);

    /// <summary>A sample game type that is serialised as JSON.</summary>
    private sealed record Note(string Text);

    private sealed class BoxParam : BaseParam, IObjectParam
    {
        private readonly UniversalParam _content = new();

        public object? Value
        {
            get => new Box(_content.Value);
            set => _content.Value = ((Box)value!).Content;
        }

        public override void Write(IWriter writer) => _content.Write(writer);

        public override void Read(IReader reader) => _content.Read(reader);
    }
}
