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
            _ => throw new JsonSerializationException($"{reader.TokenType} at {reader.Path} is not a value of {enumType}"),
        };
    }

    private static object Parse(Type enumType, string text)
    {
        if (ByJsonName.GetOrAdd(enumType, MembersByJsonName).TryGetValue(text, out var member))
            return member;

        if (Enum.TryParse(enumType, text, ignoreCase: true, out var parsed))
            return parsed;

        Log.Error("Cannot deserialize enum string " + text + ", the default value will be set");
        return Enum.ToObject(enumType, 0);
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
