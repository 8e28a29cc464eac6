namespace Vek.Engine.Templates;

/// <summary>
/// Cloning copies a component's public fields and settable public properties. On a private field, this attribute includes that field too.
/// On a plain class, it makes instances deep-copied instead of shared.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class CopiedAttribute : Attribute;

/// <summary>Excludes a member from cloning, because the clone derives it or gets it through another member.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;
