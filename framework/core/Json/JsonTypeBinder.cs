using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Vek.Core.Json;

/// <summary>Lets a "$type" member name only what stands in <see cref="JsonTypes"/>.</summary>
internal class JsonTypeBinder : ISerializationBinder
{
    public Type BindToType(string? assemblyName, string typeName)
    {
        if (assemblyName == null && JsonTypes.TryGetType(typeName, out var type))
            return type;

        throw new JsonSerializationException($"\"{typeName}\" is no registered JSON type name");
    }

    public virtual void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        if (!JsonTypes.TryGetName(serializedType, out typeName))
            throw new JsonSerializationException($"{serializedType} has no JSON type name: mark it with {nameof(JsonTypeAttribute)}");
    }
}

/// <summary>For texts that only people read: a class without a short name gets its full one, which no reader accepts.</summary>
internal sealed class DumpTypeBinder : JsonTypeBinder
{
    public override void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        if (!JsonTypes.TryGetName(serializedType, out typeName))
            typeName = serializedType.ToString();
    }
}
