using System.Collections;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Vek.Core.Configuration;

namespace Vek.Core.Json;

/// <summary>
/// Contract resolver that omits redundant data: "$type" on collections, which always have their declared type, and members marked with
/// <see cref="DictionaryKeyAttribute"/>.
/// </summary>
internal class CompactContractResolver : DefaultContractResolver
{
    public static readonly CompactContractResolver Instance = new();

    // No class uses ShouldSerializeX or XSpecified members, and searching for them costs three reflection lookups per property.
    protected CompactContractResolver() => IgnoreShouldSerializeMembers = IgnoreIsSpecifiedMembers = true;

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        var contract = base.CreateArrayContract(objectType);
        if (IsCollection(contract.CollectionItemType))
            contract.ItemTypeNameHandling = TypeNameHandling.None;

        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = base.CreateDictionaryContract(objectType);
        if (IsCollection(contract.DictionaryValueType))
            contract.ItemTypeNameHandling = TypeNameHandling.None;

        return contract;
    }

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        property.Ignored |= member.IsDefined(typeof(DictionaryKeyAttribute), true);
        if (IsCollection(property.PropertyType))
            property.TypeNameHandling ??= TypeNameHandling.None;

        return property;
    }

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
        AutoPropertyProvider.Of(member) ?? base.CreateMemberValueProvider(member);

    private static bool IsCollection(Type? type) => type != null && type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type);
}
