using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>A part that a player collects to unlock and upgrade a vehicle, gear or commander.</summary>
[Serializable]
public abstract class Part
{
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Type
    {
        Undefined = -1,
        Vehicle = 0,
        Gear = 1,
        Commander = 2,
    }

    [JsonIgnore]
    public abstract Type PartType { get; }
}

[Serializable]
[JsonType("vehicle_part")]
public sealed class VehiclePart : Part
{
    public override Type PartType => Type.Vehicle;

    [JsonProperty("vehicle_config")]
    public VehicleConfig.Identifier VehicleConfigId { get; set; }

    public VehicleConfig.RarityType GetRarity(UserCategory userCategory) =>
        Application.Get<VehicleConfigStorage>(userCategory).GetConfig(VehicleConfigId)?.Rarity ?? VehicleConfig.RarityType.Undefined;
}

[Serializable]
[JsonType("gear_part")]
public sealed class GearPart : Part
{
    public override Type PartType => Type.Gear;

    [JsonProperty("gear_config")]
    public GearConfig.Identifier GearConfigId { get; set; }

    public GearConfig.RarityType GetRarity(UserCategory userCategory) => GearConfig.RarityType.Regular;
}

[Serializable]
[JsonType("commander_part")]
public sealed class CommanderPart : Part
{
    public override Type PartType => Type.Commander;

    [JsonProperty("commander_config")]
    public CommanderConfig.Identifier CommanderConfigId { get; set; }
}

/// <summary>Decides how a reward of vehicle parts is presented to the local player.</summary>
public static class VehiclePartExtension
{
    /// <summary>Whether the count is exactly the number of parts that unlocks the vehicle.</summary>
    public static bool IsVehicleAsReward(this VehiclePart part, int rewardCount) =>
        Application.Get<VehicleConfigStorage>(LocalPlayer.Current.Category).GetConfig(part.VehicleConfigId)?.MinPartAmount == rewardCount;

    /// <summary>Whether to show the reward as a whole vehicle, which the player doesn't have yet.</summary>
    public static bool IsShowFullVehicleReward(this VehiclePart part, int rewardCount) =>
        part.IsVehicleAsReward(rewardCount) && !LocalPlayer.HasOpened(part.VehicleConfigId);
}
