using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>What one level adds to an ability. Levels do not add up: each holds its whole bonus.</summary>
[Serializable]
[JsonType("ability_upgrade_config")]
public sealed class AbilityUpgradeConfig
{
    [DictionaryKey]
    public string? ConfigId { get; set; }

    /// <summary>First the damage, then what the kind of ability has of its own to grow by. Both may be missing.</summary>
    [JsonProperty("ability")]
    public List<float> AbilityParams { get; set; } = [];
}

public sealed class AbilityUpgradeConfigStorage : SyncDictionaryConfigStorage<string, AbilityUpgradeConfig>
{
    public static string GetConfigKey(AbilityConfig.Identifier abilityId, int level) => $"{abilityId.GetJsonPropertyName()}_level_{level}";

    public AbilityUpgradeConfig? GetConfig(AbilityConfig.Identifier abilityId, int toLevel) => GetConfig(GetConfigKey(abilityId, toLevel));
}

public static class AbilityUpgradeConfigExtentions
{
    /// <summary>Whole numbers grow by the whole part of their bonus.</summary>
    public static void Upgrade(this AbilityUpgradeConfig? upgrade, AbilityConfig? ability)
    {
        if (upgrade == null || ability == null)
            return;

        ability.Damage += (int)upgrade.AbilityParams.ElementAtOrDefault(0);
        var own = upgrade.AbilityParams.ElementAtOrDefault(1);
        switch (ability)
        {
            case AbilityTurretConfig turret:
                turret.Health += (int)own;
                break;
            case AbilityLingeringConfig lingering:
                lingering.PeriodicDamageValue += (int)own;
                break;
            case AbilityDashConfig dash:
                dash.FreezeDuration += (int)own;
                break;
            case AbilityFlashBangConfig flashBang:
                flashBang.BlindnessTime += own;
                break;
            case AbilityFireWallConfig fireWall:
                fireWall.FirstDamage += (int)own;
                break;
            case AbilitySmokeGrenadeConfig smokeGrenade:
                smokeGrenade.Lifetime += own;
                break;
            case AbilityTrackedMineConfig trackedMine:
                trackedMine.Health += (int)own;
                break;
            case AbilityStealthConfig stealth:
                stealth.Lifetime += own;
                break;
            case AbilityDoubleRocketConfig doubleRocket:
                doubleRocket.FragmentsDamage += (int)own;
                break;
        }
    }
}
