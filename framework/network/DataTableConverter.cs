using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>Converts data tables to and from bytes and Base64. Reentrant: a table may contain a record that contains a table.</summary>
public static class DataTableConverter
{
    /// <summary>Serializes a table. Null is treated as an empty table.</summary>
    public static byte[] ToByteArray(DataTable? table)
    {
        using var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        new DataTableParam { Value = table! }.Write(writer);
        return writer.HasOverflowed
            ? throw new InvalidOperationException($"A data table of more than {writer.Size} bytes cannot be converted.")
            : writer.Data!;
    }

    public static DataTable FromByteArray(byte[] array)
    {
        var param = new DataTableParam();
        param.Read(new BinaryCacheReader(array));
        return param.Value;
    }

    public static string ToBase64(DataTable? table) => Convert.ToBase64String(ToByteArray(table));

    public static DataTable FromBase64(string base64) => FromByteArray(Convert.FromBase64String(base64));
}

/// <summary>Serializes a <see cref="DataTable"/> in JSON as a Base64 string.</summary>
public sealed class DataTableJsonConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(DataTable);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        writer.WriteValue(DataTableConverter.ToBase64(value as DataTable));

    /// <summary>Reads a Base64 string. Any other token is read as an empty table.</summary>
    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.String)
            return DataTableConverter.FromBase64((string)reader.Value!);

        reader.Skip();
        return new DataTable();
    }
}
