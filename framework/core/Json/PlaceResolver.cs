using System.Collections;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Vek.Core.Configuration;

namespace Vek.Core.Json;

/// <summary>
/// Says what the place of a value tells already and its text need not: lists and maps are what their place declares, so
/// their own classes are never named, and an entry's key stands before the entry.
/// </summary>
internal sealed class PlaceResolver : DefaultContractResolver
{
    public static readonly PlaceResolver Instance = new();

    // No class of ours has members that say which others to write: looking for them takes three questions for each property.
    private PlaceResolver() => IgnoreShouldSerializeMembers = IgnoreIsSpecifiedMembers = true;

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
