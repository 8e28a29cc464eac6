using Vek.Core.Configuration;
using Vek.Core.Logging;

namespace Grimtread.Model.Vehicles;

/// <summary>The talent trees. The one under "undefined" is the fallback for vehicles without their own.</summary>
public sealed class VehicleTalentsConfigStorage : SyncDictionaryConfigStorage<VehicleConfig.Identifier, TalentConfig>
{
    public override TalentConfig? GetConfig(VehicleConfig.Identifier configId) =>
        base.GetConfig(configId) is { TalentsIds.Count: > 0 } own ? own : base.GetConfig(VehicleConfig.Identifier.Undefined);

    /// <summary>Returns a node of a vehicle's tree. Logs an error and returns null if there is no such node.</summary>
    public TalentNodeConfig? GetTalentConfig(VehicleConfig.Identifier identifier, short id)
    {
        if (GetConfig(identifier)?.TalentsMap.GetValueOrDefault(id) is { } node)
            return node;

        Log.Error($"no talent with id = {id} for vehicle = {identifier}");
        return null;
    }

    protected override void OnConfigsInited(CollectionModel<VehicleConfig.Identifier, TalentConfig> configCollection)
    {
        base.OnConfigsInited(configCollection);
        ForEachConfig(tree => tree.NumberNodes());
    }
}
