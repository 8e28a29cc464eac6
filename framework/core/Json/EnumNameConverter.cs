using System.Collections.Concurrent;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Core.Json;

/// <summary>
/// Serializes an enum by name instead of by number. Apply it to the enum or a member with
/// <c>[JsonConverter(typeof(EnumNameConverter))]</c>. Reads member names, JSON names and numbers.
/// </summary>
public class EnumNameConverter : JsonConverter
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, object>> ByJsonName = new();

    public override bool CanConvert(Type objectType) => (Nullable.GetUnderlyingType(objectType) ?? objectType).IsEnum;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is not Enum member)
            writer.WriteNull();
        else if (Enum.IsDefined(member.GetType(), member))
            writer.WriteValue(member.GetJsonProperty() is { Length: > 0 } name ? name : member.ToString());
        else
            writer.WriteValue(Convert.ToInt64(member));
    }

    /// <summary>Reads an enum value. An unknown name is logged and read as 0.</summary>
    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var enumType = Nullable.GetUnderlyingType(objectType);
        if (reader.TokenType == JsonToken.Null && enumType != null)
            return null;

        enumType ??= objectType;
        return reader.TokenType switch
        {
            JsonToken.Integer when reader.Value is long number => Enum.ToObject(enumType, number),
            JsonToken.String => Parse(enumType, (string)reader.Value!),
            _ => throw new JsonSerializationException($"{reader.TokenType} at {reader.Path} is not a value of {enumType}."),
        };
    }

    protected virtual object ReadUnknown(Type enumType, string text)
    {
        // Not an error: servers add a stack trace to each, and the text can be a client's.
        Log.Warning($"Cannot deserialize enum string {LogText.Escape(text)}, the default value will be set");
        return Enum.ToObject(enumType, 0);
    }

    private object Parse(Type enumType, string text)
    {
        if (ByJsonName.GetOrAdd(enumType, MembersByJsonName).TryGetValue(text, out var member))
            return member;

        return Enum.TryParse(enumType, text, ignoreCase: true, out var parsed) ? parsed : ReadUnknown(enumType, text);
    }

    private static Dictionary<string, object> MembersByJsonName(Type enumType)
    {
        var members = new Dictionary<string, object>();
        foreach (Enum member in Enum.GetValues(enumType))
        {
            if (member.GetJsonProperty() is { Length: > 0 } name)
                members[name] = member;
        }

        return members;
    }
}

/// <summary>Reads all enums as leniently as <see cref="EnumNameConverter"/>, but leaves them to be written as numbers.</summary>
internal sealed class EnumReader : EnumNameConverter
{
    public static readonly EnumReader Instance = new();

    public override bool CanWrite => false;
}

/// <summary>Rejects a value that the enum doesn't have.</summary>
internal sealed class StrictEnumReader : EnumNameConverter
{
    public static readonly StrictEnumReader Instance = new();

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var value = base.ReadJson(reader, objectType, existingValue, serializer);
        return value == null || Enum.IsDefined(value.GetType(), value) ? value : ReadUnknown(value.GetType(), value.ToString()!);
    }

    protected override object ReadUnknown(Type enumType, string text) =>
        throw new JsonSerializationException($"\"{text}\" is not a value of {enumType}.");
}
