using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Vek.Core.Json;

/// <summary>The converters that every JSON text of the system is read and written with.</summary>
public static class JsonConverters
{
    private static readonly List<JsonConverter> Registered = [];

    /// <summary>
    /// New settings on each call: what the text holds replaces what a constructor made, and an object met again inside
    /// itself is left out.
    /// </summary>
    public static JsonSerializerSettings Settings
    {
        get
        {
            var settings = new JsonSerializerSettings
            {
                ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
                ObjectCreationHandling = ObjectCreationHandling.Replace,
                ContractResolver = PlaceResolver.Instance,
                ReferenceResolverProvider = static () => NoReferences.Instance,
            };
            lock (Registered)
            {
                foreach (var converter in Registered)
                    settings.Converters.Add(converter);
            }

            settings.Converters.Add(EnumReader.Instance);
            return settings;
        }
    }

    /// <summary>Belongs to the start of the process: settings taken earlier do not know the converter.</summary>
    public static void AddConverter(JsonConverter converter)
    {
        lock (Registered)
        {
            if (!Registered.Contains(converter))
                Registered.Add(converter);
        }
    }

    /// <summary>Refuses "$ref": a short text of nested references would be expanded to gigabytes when it is written again.</summary>
    private sealed class NoReferences : IReferenceResolver
    {
        public static readonly NoReferences Instance = new();

        public object ResolveReference(object context, string reference) =>
            throw new JsonSerializationException("References (\"$ref\") are not allowed.");

        public string GetReference(object context, object value) => throw new NotSupportedException("References are never written.");

        public bool IsReferenced(object context, object value) => false;

        public void AddReference(object context, string reference, object value)
        {
        }
    }
}
