using Newtonsoft.Json;

namespace Vek.Core.Json;

/// <summary>
/// The two ways in which the system's JSON texts name classes. In both a "$type" member chooses the class that is read,
/// and may only hold a registered name (<see cref="JsonTypeAttribute"/>).
/// </summary>
public static class JsonSettings
{
    private static readonly Lazy<JsonSerializerSettings> Auto = new(() => WithTypeNames(TypeNameHandling.Auto));
    private static readonly Lazy<JsonSerializerSettings> Objects = new(() => WithTypeNames(TypeNameHandling.Objects));

    /// <summary>Names a class only where an object is of another class than its place declares: stored files and records.</summary>
    public static JsonSerializerSettings AutoSettings => Auto.Value;

    /// <summary>Names the class of every object: values inside messages.</summary>
    public static JsonSerializerSettings ObjectsSettings => Objects.Value;

    /// <summary>
    /// Reads a text that people or their tools wrote: with <see cref="AutoSettings"/>, but an object may also name its
    /// class under "__type", and not only in its first member.
    /// </summary>
    public static T? ReadContent<T>(string text)
    {
        using var reader = new ContentReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var serializer = JsonSerializer.CreateDefault(AutoSettings);
        serializer.MetadataPropertyHandling = MetadataPropertyHandling.ReadAhead;
        serializer.CheckAdditionalContent = true;
        return serializer.Deserialize<T>(reader);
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
