using System.Text;
using Vek.Network.TransmitProtocol;
using Vek.Network.Unplaced;
using Vek.Testing;

namespace Vek.Network.Tests;

public class WriterAndReaderTests
{
    [Fact]
    public void Values_are_little_endian_and_round_trip()
    {
        var writer = new BinaryCacheWriter(100);
        writer.Write(true);
        writer.Write((byte)0xFE);
        writer.Write((short)-2);
        writer.Write(0x01020304);
        writer.Write(5L);
        writer.Write(1.5f);
        writer.Write(-2.25);
        writer.Write("abc");
        writer.Write((string?)null);
        writer.Write([7, 8]);
        Assert.Equal(
            "01 FE FE FF 04 03 02 01 05 00 00 00 00 00 00 00 00 00 C0 3F 00 00 00 00 00 00 02 C0 03 61 62 63 00 07 08",
            Wire.Text(writer.Written));

        var reader = new BinaryCacheReader(writer.Data!);
        var flag = false;
        byte small = 0;
        short number = 0;
        var integer = 0;
        long large = 0;
        float single = 0;
        double precise = 0;
        var text = "";
        var block = Array.Empty<byte>();
        reader.Read(ref flag);
        reader.Read(ref small);
        reader.Read(ref number);
        reader.Read(ref integer);
        reader.Read(ref large);
        reader.Read(ref single);
        reader.Read(ref precise);
        reader.Read(ref text);
        Assert.Equal((true, 0xFE, -2, 0x01020304, 5L, 1.5f, -2.25, "abc"), (flag, small, number, integer, large, single, precise, text));

        reader.Read(ref text);
        reader.Read(ref block, 10);
        Assert.Equal("", text);
        Assert.Equal([7, 8], block);
        Assert.True(reader.IsEndOfData);
        Assert.EndsWith(" base64 = " + Convert.ToBase64String(writer.Data!), reader.ToString());
    }

    [Fact]
    public void Data_that_does_not_fit_is_skipped_and_flagged()
    {
        var writer = new BinaryCacheWriter(16);
        writer.Write(new byte[12]);
        writer.Write((short)1);
        Assert.False(writer.HasOverflowed);

        writer.Write((byte)1);
        Assert.True(writer.HasOverflowed);
        Assert.Equal(14, writer.Size);

        writer.Rewind(12);
        Assert.False(writer.HasOverflowed);
        writer.Reset();
        Assert.Empty(writer.Data!);
    }

    [Fact]
    public void A_text_may_fill_the_writer_to_the_last_byte()
    {
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        var text = new string('x', 262_144 - 3);
        writer.Write(text);
        Assert.False(writer.HasOverflowed);
        Assert.Equal(262_144, writer.Size);

        writer.Reset();
        writer.Write(text + "x");
        Assert.True(writer.HasOverflowed);

        writer.Reset();
        Assert.Throws<EncoderFallbackException>(() => writer.Write("half a pair: \uD800"));
        Assert.Equal(0, writer.Size);
    }

    [Theory]
    [InlineData("05 61 62")] // two of five characters
    [InlineData("80 80 80 80 80 00")] // a length in six bytes
    [InlineData("FF FF FF FF 0F")] // a negative length
    public void Truncated_data_is_rejected(string bytes)
    {
        var text = "";
        Assert.Throws<EndOfStreamException>(() => Wire.Reader(bytes).Read(ref text));
    }

    [Fact]
    public void A_stream_is_read_through_its_buffer()
    {
        var writer = new BinaryCacheWriter(100);
        writer.Write(7);
        writer.Write("abc");
        writer.WriteUTF8("de");
        using var reader = new BufferedBinaryReader(new MemoryStream(writer.Data!), bufferSize: 8);
        Assert.Equal(0, reader.NumBytesAvailable);
        Assert.True(reader.FillBuffer());
        Assert.True(reader.FillBuffer());
        Assert.Equal((7, "abc"), (reader.ReadInt32(), reader.ReadString()));
        Assert.Throws<EndOfStreamException>(() => reader.ReadUTF8());

        Assert.False(reader.FillBuffer());
        Assert.Equal("de", reader.ReadUTF8());
    }
}
