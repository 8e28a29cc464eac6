namespace Vek.Core.Configuration;

/// <summary>Marks the member that receives a config entry's dictionary key on load. The member is not serialized.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DictionaryKeyAttribute : Attribute;
