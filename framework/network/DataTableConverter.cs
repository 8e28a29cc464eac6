using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>Turns data tables into bytes and text and back. One conversion at a time.</summary>
public static class DataTableConverter
{
    private static readonly Lock Locker = new();
    private static readonly DataTableParam Param = new();
    private static readonly BinaryCacheWriter Writer = new(NetworkConfig.MessageMaxSize);

    /// <summary>No table counts as an empty one.</summary>
    public static byte[] ToByteArray(DataTable? table)
    {
        lock (Locker)
        {
            Writer.Reset();
            Param.Value = table!;
            Param.Write(Writer);
            return Writer.HasOverflowed
                ? throw new InvalidOperationException($"A data table of more than {Writer.Size} bytes cannot be converted.")
                : Writer.Data!;
        }
    }

    public static DataTable FromByteArray(byte[] array)
    {
        lock (Locker)
        {
            Param.Read(new BinaryCacheReader(array));
            return Param.Value;
        }
    }

    public static string ToBase64(DataTable? table) => Convert.ToBase64String(ToByteArray(table));

    public static DataTable FromBase64(string base64) => FromByteArray(Convert.FromBase64String(base64));
}

/// <summary>Lets every JSON text hold a data table as one Base64 text.</summary>
public sealed class DataTableJsonConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(DataTable);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        writer.WriteValue(DataTableConverter.ToBase64(value as DataTable));

    /// <summary>Anything but a text reads as an empty table.</summary>
    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.String)
            return DataTableConverter.FromBase64((string)reader.Value!);

        reader.Skip();
        return new DataTable();
    }
}
