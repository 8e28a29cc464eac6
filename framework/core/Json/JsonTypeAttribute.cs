namespace Vek.Core.Json;

/// <summary>Registers the short name that identifies this type in a JSON "$type" property.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class JsonTypeAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
