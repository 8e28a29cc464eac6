/*
 * Turns an ability's configuration into texts and a damage figure. The numeric ConfigId picks the
 * text keys from Keys, so the order of that table must follow the ids. DescriptionValues picks the
 * numbers for the description by the configuration's type. AbilityDamage also goes by type and
 * doesn't consult IsKnown, so an ability without texts still gets a damage figure.
 */
using Grimtread.Client.UI;
using Grimtread.Model.Abilities;

namespace Grimtread.Client.Unplaced.Texts;

/// <summary>An ability's name, description and total damage for the vehicle screens.</summary>
public sealed class AbilityInfo(AbilityConfig config)
{
    /// <summary>The keys of description and title, by ability id.</summary>
    private static readonly (string Description, string Title)[] Keys =
    [
        ("[ability_mines_description]", "[ability_mines_title]"),
        ("[ability_turret_description]", "[ability_turret_title]"),
        ("[ability_air_strike_description]", "[ability_air_strike_title]"),
        ("[ability_napalm_description]", "[ability_napalm_title]"),
        ("[ability_dash_description]", "[ability_dash_title]"),
        ("[ability_flash_bang_description]", "[ability_flash_bang_title]"),
        ("[ability_rocket_strike_description]", "[ability_rocket_strike_title]"),
        ("[ability_fire_wall_description]", "[ability_fire_wall_title]"),
        ("[ability_piercing_strike_description]", "[ability_piercing_strike_title]"),
        ("[ability_smoke_granade_description]", "[ability_smoke_granade_title]"),
        ("[ability_tracked_mine_description]", "[ability_tracked_mine_title]"),
        ("[ability_stealth_description]", "[ability_stealth_description_title]"),
        ("[ability_shotgun_description]", "[ability_shotgun_description_title]"),
        ("[ability_pollution_description]", "[ability_pollution_description_title]"),
        ("[ability_double_rocket]", "[ability_double_rocket_title]"),
        ("[ability_ability_knockoutstrike]", "[ability_ability_knockoutstrike_title]"),
        ("[ability_leap]", "[ability_leap_title]"),
        ("[ability_chainlightning]", "[ability_chainlightning_title]"),
    ];

    public AbilityConfig Config => config;

    /// <summary>The ability's translated name; empty for an unknown ability.</summary>
    public string AbilityName => IsKnown ? Localization.Get(Keys[(int)config.ConfigId].Title) : "";

    /// <summary>
    /// The cast turns a negative id into a huge number, so one comparison covers both ends: -1
    /// becomes 4294967295 and fails. With the 18 entries of Keys, the ids 0 to 17 pass.
    /// </summary>
    private bool IsKnown => (uint)config.ConfigId < Keys.Length;

    /// <summary>
    /// The order within each array matters, because the values are passed on to the translated text
    /// by position. Some are worked out here. Napalm's third value is its total duration: a period
    /// of 0.5 with a count of 6 gives 3. For a damage of 100 and a reduction of 0.25, the piercing
    /// strike shows 100 and 75, but the knock-out strike shows 100 and 25. A type without its own
    /// case passes only its damage.
    /// </summary>
    private object[] DescriptionValues => config switch
    {
        AbilityTurretConfig c => [c.Health, c.Damage],
        AbilityNapalmConfig c => [c.Damage, c.PeriodicDamageValue, c.PeriodicDamagePeriod * c.PeriodicDamageCount],
        AbilityDashConfig c => [c.Damage, c.FreezeDuration],
        AbilityFlashBangConfig c => [c.Damage, c.BlindnessTime],
        AbilityRocketStrikeConfig c => [c.Positions.Count, c.Damage],
        AbilityFireWallConfig c => [c.Damage, c.FirstDamage, c.Lifetime],
        AbilityPiercingStrikeConfig c => [c.Damage, c.Damage - c.DamageReduction * c.Damage],
        AbilitySmokeGrenadeConfig c => [c.PeriodicDamageValue],
        AbilityTrackedMineConfig c => [c.Health, c.Damage],
        AbilityStealthConfig c => [c.Lifetime, c.Damage],
        AbilityShotgunConfig c => [c.BulletCount, c.Damage],
        AbilityPollutionConfig c => [c.Damage, c.PeriodicDamageValue],
        AbilityDoubleRocketConfig c => [c.Damage, c.FragmentsCount, c.FragmentsDamage],
        AbilityKnockOutStrikeConfig c => [c.Damage, c.DamageReduction * c.Damage, c.KnockOutDuration],
        AbilityLeapConfig c => [c.Damage, c.BlindnessTime],
        _ => [config.Damage],
    };

    /// <summary>Returns the ability's translated description; empty for an unknown ability.</summary>
    public string GetVehicleSkillDescription() =>
        IsKnown ? Localization.Get(Keys[(int)config.ConfigId].Description, DescriptionValues) : "";

    /// <summary>Returns the maximum damage that one use can deal to one target.</summary>
    public int AbilityDamage() => config switch
    {
        AbilityMinesConfig c => c.Damage * c.Positions.Count,
        AbilityRocketStrikeConfig c => c.Damage * c.Positions.Count,
        AbilityLingeringConfig c => c.Damage + c.PeriodicDamageValue * c.PeriodicDamageCount,
        AbilityFireWallConfig c => c.FirstDamage + c.Damage * HitCount(c.Lifetime, c.DamageInterval),
        AbilitySmokeGrenadeConfig c => c.PeriodicDamageValue * HitCount(c.Lifetime, c.PeriodicDamagePeriod),
        AbilityPiercingStrikeConfig c => c.Damage * c.BulletCount,
        AbilityShotgunConfig c => c.Damage * c.BulletCount,
        AbilityDoubleRocketConfig c => c.FragmentsCount * c.FragmentsDamage + c.Damage * 2,
        _ => config.Damage,
    };

    /// <summary>
    /// Counts one hit at the start and one after each full period. A lifetime of 5 with a period of
    /// 2 gives 2 + 1 = 3 hits, at 0, 2 and 4; a lifetime of 4 also gives 3, as the hit at the very
    /// end counts. A fire wall with a first damage of 50 and a damage of 10 then totals 50 + 10 * 3
    /// = 80. The period must be above zero.
    /// </summary>
    private static int HitCount(float lifetime, float period) => (int)(lifetime / period) + 1;
}
