using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Missions;

/// <summary>What a mission asks for, and what counts towards it.</summary>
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

    /// <summary>Any vehicle will do.</summary>
    public static void SetDefaultConditionData(Mission mission)
    {
        mission.HeroVehicleId = Vehicles.VehicleConfig.Identifier.Undefined;
        mission.HeroVehicleType = Vehicles.VehicleConfig.VehicleType.Undefined;
    }

    /// <summary>
    /// Lets the conditions choose for a new mission what they leave to chance. Each forgets the choice of the one before it: one that
    /// chooses has to stand last.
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
