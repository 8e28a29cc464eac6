/*
 * Writes a range as an object with "Min" and "Max", and reads it by filling the public fields of
 * the declared range type through reflection.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Collections;

namespace Vek.Core.Json;

/// <summary>
/// Converter for <see cref="Range{T}"/>. Int and float ranges share one type name, so the declared type decides which is read, regardless
/// of "$type".
/// </summary>
internal sealed class RangeJsonConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) =>
        objectType.IsGenericType && objectType.GetGenericTypeDefinition() == typeof(Range<>);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        // The serializer adds no type name to a converter's output, so it is written here. The
        // flag is set in Objects and All but not in Auto.
        if (serializer.TypeNameHandling.HasFlag(TypeNameHandling.Objects))
        {
            writer.WritePropertyName("$type");
            writer.WriteValue("range");
        }

        foreach (var bound in (string[])["Min", "Max"])
        {
            writer.WritePropertyName(bound);
            writer.WriteValue(value!.GetType().GetField(bound)!.GetValue(value));
        }

        writer.WriteEndObject();
    }

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        // Null is accepted only for a nullable range; otherwise JObject.Load throws on it.
        if (reader.TokenType == JsonToken.Null && Nullable.GetUnderlyingType(objectType) != null)
            return null;

        var type = Nullable.GetUnderlyingType(objectType) ?? objectType;
        var text = JObject.Load(reader);
        // Held as object so that, for a struct, SetValue changes the same box that is returned.
        var range = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields())
        {
            // Case is ignored and an absent bound keeps its initial value: {"min": 2} sets Min and
            // leaves Max alone.
            if (text.GetValue(field.Name, StringComparison.OrdinalIgnoreCase) is { } bound)
                field.SetValue(range, bound.ToObject(field.FieldType));
        }

        return range;
    }
}
