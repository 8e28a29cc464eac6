using Newtonsoft.Json;

namespace Vek.Core.Json;

/// <summary>
/// Serializer settings for polymorphic JSON. A "$type" property selects the class to deserialize and must hold a name registered with
/// <see cref="JsonTypeAttribute"/>.
/// </summary>
public static class JsonSettings
{
    private static readonly Lazy<JsonSerializerSettings> Auto = new(() => WithTypeNames(TypeNameHandling.Auto));
    private static readonly Lazy<JsonSerializerSettings> Objects = new(() => WithTypeNames(TypeNameHandling.Objects));

    private static readonly Lazy<JsonSerializerSettings> Shared = new(() =>
    {
        var settings = WithTypeNames(TypeNameHandling.Auto);
        settings.ContractResolver = SharedDocumentResolver.Instance;
        settings.DateParseHandling = DateParseHandling.None;
        return settings;
    });

    private static readonly Lazy<JsonSerializerSettings> Strict = new(() =>
    {
        var settings = WithTypeNames(TypeNameHandling.Auto);
        settings.ContractResolver = StrictEnumResolver.Instance;
        return settings;
    });

    /// <summary>Writes "$type" only when an object's type differs from the declared type. Used for stored files and records.</summary>
    public static JsonSerializerSettings AutoSettings => Auto.Value;

    /// <summary>
    /// <see cref="AutoSettings"/> for documents that several releases read and write: members that this release doesn't know stay with the
    /// object that was read, and are written back with it.
    /// </summary>
    public static JsonSerializerSettings SharedDocumentSettings => Shared.Value;

    /// <summary><see cref="AutoSettings"/> that reject a value which an enum doesn't have, instead of reading 0.</summary>
    public static JsonSerializerSettings StrictSettings => Strict.Value;

    /// <summary>Writes "$type" for every object. Used for values inside messages.</summary>
    public static JsonSerializerSettings ObjectsSettings => Objects.Value;

    /// <summary>
    /// Deserializes authored content with <see cref="AutoSettings"/>. Also accepts "__type" for "$type", at any position in the object.
    /// Throws a <see cref="JsonException"/> that names the entry, whatever is wrong with it.
    /// </summary>
    public static T? ReadContent<T>(string text) => Read<T>(text, AutoSettings);

    /// <summary><see cref="ReadContent{T}"/> that rejects a value which an enum doesn't have, instead of reading 0.</summary>
    public static T? ReadStrictContent<T>(string text) => Read<T>(text, StrictSettings);

    private static T? Read<T>(string text, JsonSerializerSettings settings)
    {
        using var reader = new ContentReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var serializer = JsonSerializer.CreateDefault(settings);
        serializer.MetadataPropertyHandling = MetadataPropertyHandling.ReadAhead;
        serializer.CheckAdditionalContent = true;
        var path = "";
        serializer.Error += (_, error) => path = path.Length > 0 ? path : error.ErrorContext.Path; // raised first for the innermost object
        try
        {
            return serializer.Deserialize<T>(reader);
        }
        catch (Exception exception) when (exception is not JsonException or JsonSerializationException { Path: null })
        {
            throw new JsonSerializationException($"{exception.Message} Path '{path}'.", exception);
        }
    }

    private static JsonSerializerSettings WithTypeNames(TypeNameHandling handling)
    {
        var settings = JsonConverters.Settings;
        settings.TypeNameHandling = handling;
        settings.SerializationBinder = new JsonTypeBinder();
        return settings;
    }

    private sealed class ContentReader(TextReader text) : JsonTextReader(text)
    {
        public override bool Read()
        {
            if (!base.Read())
                return false;

            if (TokenType == JsonToken.PropertyName && Value is "__type")
                SetToken(JsonToken.PropertyName, "$type");

            return true;
        }
    }
}
