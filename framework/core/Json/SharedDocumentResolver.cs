using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Vek.Core.Json;

/// <summary>Keeps the members that a class doesn't have beside the object that was read, and writes them back with it.</summary>
internal sealed class SharedDocumentResolver : CompactContractResolver
{
    public static new readonly SharedDocumentResolver Instance = new();

    private readonly ConditionalWeakTable<object, Dictionary<object, object>> _unknownMembers = [];

    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        var contract = base.CreateObjectContract(objectType);
        contract.ExtensionDataValueType = typeof(JToken);
        contract.ExtensionDataSetter = (owner, name, value) => _unknownMembers.GetOrCreateValue(owner)[name] = value!;
        contract.ExtensionDataGetter = owner => _unknownMembers.TryGetValue(owner, out var members) ? members : null;
        return contract;
    }
}
