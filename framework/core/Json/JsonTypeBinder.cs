using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Vek.Core.Json;

/// <summary>Restricts "$type" to the types registered in <see cref="JsonTypes"/>.</summary>
internal class JsonTypeBinder : ISerializationBinder
{
    public Type BindToType(string? assemblyName, string typeName)
    {
        if (assemblyName == null && JsonTypes.TryGetType(typeName, out var type))
            return type;

        throw new JsonSerializationException($"\"{typeName}\" is not a registered JSON type name");
    }

    public virtual void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        if (!JsonTypes.TryGetName(serializedType, out typeName))
            throw new JsonSerializationException($"{serializedType} has no JSON type name: mark it with {nameof(JsonTypeAttribute)}");
    }
}

/// <summary>Binder for debug dumps. Writes the full name of an unregistered type, which can't be deserialized.</summary>
internal sealed class DumpTypeBinder : JsonTypeBinder
{
    public override void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        if (!JsonTypes.TryGetName(serializedType, out typeName))
            typeName = serializedType.ToString();
    }
}
