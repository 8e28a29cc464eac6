namespace Vek.Core.Configuration;

/// <summary>Marks the one field in which an entry learns its own key. JSON texts never hold it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DictionaryKeyAttribute : Attribute;
