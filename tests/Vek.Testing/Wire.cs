using Vek.Network;
using Vek.Network.TransmitProtocol;

namespace Vek.Testing;

/// <summary>Converts between bytes and hex text such as "0A 00 FF".</summary>
public static class Wire
{
    public static string Bytes(this IParam param)
    {
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        param.Write(writer);
        Assert.False(writer.HasOverflowed);
        return Text(writer.Written);
    }

    public static string Text(ReadOnlySpan<byte> bytes) => BitConverter.ToString(bytes.ToArray()).Replace('-', ' ');

    public static BinaryCacheReader Reader(string bytes) => new(Convert.FromHexString(bytes.Replace(" ", "")));

    /// <summary>Reads exactly these bytes into the parameter and returns it.</summary>
    public static T ReadFrom<T>(this T param, string bytes)
        where T : IParam
    {
        var reader = Reader(bytes);
        param.Read(reader);
        Assert.True(reader.IsEndOfData);
        return param;
    }
}
