using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>The bonus of one ability level. Bonuses are not cumulative: each level holds its total.</summary>
[Serializable]
[JsonType("ability_upgrade_config")]
public sealed class AbilityUpgradeConfig
{
    [DictionaryKey]
    public string? ConfigId { get; set; }

    /// <summary>The damage bonus, then the bonus to the ability's own stat, such as a turret's health. Both are optional.</summary>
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
    /// <summary>Adds an upgrade's bonuses to an ability. A bonus to an integer stat is truncated.</summary>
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
