using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Json;
using Vek.Core.Localization;

namespace Grimtread.Model.Vehicles;

/// <summary>The stat that a talent changes. The first eight belong to the vehicle, the last three to its ability.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum TalentType
{
    [EnumMember(Value = "undefined")]
    Undefined = 0,

    [EnumMember(Value = "add_ammo")]
    AddAmmo = 1,

    [EnumMember(Value = "add_health_factor")]
    AddHealthFactor = 2,

    [EnumMember(Value = "add_damage_factor")]
    AddDamageFactor = 3,

    [EnumMember(Value = "add_speed_factor")]
    AddSpeedFactor = 4,

    [EnumMember(Value = "reduce_reload_factor")]
    ReduceReloadFactor = 5,

    [EnumMember(Value = "add_projectile_speed_factor")]
    AddProjectileSpeedFactor = 6,

    [EnumMember(Value = "add_projectile_range_factor")]
    AddProjectileRangeFactor = 7,

    [EnumMember(Value = "add_projectile_size_factor")]
    AddProjectileSizeFactor = 8,

    [EnumMember(Value = "reduce_ability_power_required_factor")]
    ReduceAbilityPowerRequiredFactor = 9,

    [EnumMember(Value = "add_ability_range_factor")]
    AddAbilityRangeFactor = 10,

    [EnumMember(Value = "add_ability_damage_factor")]
    AddAbilityDamageFactor = 11,
}

/// <summary>Localized texts of the talents.</summary>
public static class TalentTypeExtension
{
    public static string GetLocalizedTitle(this TalentType talentType) =>
        LocalizationManager.Instance.Translate("[talent_title__" + talentType.GetJsonPropertyName() + "]");

    /// <summary>Returns the description with its value, as whole shells or a whole percentage.</summary>
    public static string GetLocalizedDescription(this TalentType talentType, float value)
    {
        if (talentType is <= TalentType.Undefined or > TalentType.AddAbilityDamageFactor)
            throw new ArgumentOutOfRangeException(nameof(talentType), talentType, "unknown talent type");

        var description = LocalizationManager.Instance.Translate("[talent_desc__" + talentType.GetJsonPropertyName() + "]");
        return string.Format(description, talentType == TalentType.AddAmmo ? $"{(int)value}" : $"{(int)(value * 100)}%");
    }
}
