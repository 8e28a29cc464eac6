/*
 * Factories that give callers the binary writer and reader as IWriter and IReader.
 */
namespace Vek.Network.TransmitProtocol;

public static class DataWriter
{
    public static IWriter GetBinaryWriter(int maxSize) => new BinaryCacheWriter(maxSize);
}

public static class DataReader
{
    public static IReader GetBinaryReader(byte[] data) => new BinaryCacheReader(data);
}
