using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Missions;

/// <summary>A mission's objective and conditions.</summary>
[Serializable]
[JsonType("mission_config")]
public sealed partial class MissionConfig
{
    [DictionaryKey]
    public int MissionId { get; set; }

    [JsonProperty("description_key")]
    public string? DescriptionKey { get; set; }

    [JsonProperty("objective")]
    public ObjectiveDescription? Objective { get; set; }

    [JsonProperty("conditions")]
    public List<Condition>? Conditions { get; set; }

    /// <summary>Clears a mission's vehicle requirements.</summary>
    public static void SetDefaultConditionData(Mission mission)
    {
        mission.HeroVehicleId = Vehicles.VehicleConfig.Identifier.Undefined;
        mission.HeroVehicleType = Vehicles.VehicleConfig.VehicleType.Undefined;
    }

    /// <summary>
    /// Lets the conditions make their random choices for a new mission. Each resets the previous one's choice, so a condition that chooses
    /// must come last.
    /// </summary>
    public void FillData(Mission mission, GenerateMissionInfo info)
    {
        if (Conditions is not { Count: > 0 })
        {
            SetDefaultConditionData(mission);
            return;
        }

        foreach (var condition in Conditions)
            condition.FillData(mission, info);
    }
}
