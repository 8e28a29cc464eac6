using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Vek.Core.Json;

/// <summary>Registry of the converters used for all JSON serialization.</summary>
public static class JsonConverters
{
    private static readonly List<JsonConverter> Registered = [];

    /// <summary>
    /// Creates new serializer settings. Deserialized values replace constructor defaults, and reference loops are ignored.
    /// </summary>
    public static JsonSerializerSettings Settings
    {
        get
        {
            var settings = new JsonSerializerSettings
            {
                ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
                ObjectCreationHandling = ObjectCreationHandling.Replace,
                ContractResolver = CompactContractResolver.Instance,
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

    /// <summary>Registers a converter. Call at startup: settings created earlier don't include it.</summary>
    public static void AddConverter(JsonConverter converter)
    {
        lock (Registered)
        {
            if (!Registered.Contains(converter))
                Registered.Add(converter);
        }
    }

    /// <summary>Rejects "$ref": a small document of nested references could expand to gigabytes when serialized again.</summary>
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
