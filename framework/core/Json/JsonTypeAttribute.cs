namespace Vek.Core.Json;

/// <summary>The short name by which JSON texts name this class.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class JsonTypeAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
