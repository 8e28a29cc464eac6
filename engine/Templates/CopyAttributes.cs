namespace Vek.Engine.Templates;

/// <summary>
/// A copied object gets the public fields and the public properties with a setter of each component. On a private field: this one as well.
/// On a plain class: its objects belong to whoever holds them and are copied along; others are shared.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class CopiedAttribute : Attribute;

/// <summary>The copy of the component finds this out by itself, or gets it with another value.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;
