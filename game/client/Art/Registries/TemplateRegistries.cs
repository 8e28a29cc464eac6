using Grimtread.Model;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

/// <summary>The object templates of projectiles.</summary>
[Settings("ammo_registry", "Resources/Registries")]
public sealed class AmmoRegistry : SystemSettings<AmmoRegistry>
{
    public string LightBullet { get; set; } = "ammo_light_bullet";

    public string MediumBullet { get; set; } = "ammo_medium_bullet";

    public string HeavyBullet { get; set; } = "ammo_heavy_bullet";

    public string SuperHeavyBullet { get; set; } = "ammo_super_heavy_bullet";

    public string DestroyerBullet { get; set; } = "ammo_destroyer_bullet";

    public string Turret { get; set; } = "ammo_turret";

    public string Artillery { get; set; } = "ammo_artillery";

    public string Flame { get; set; } = "ammo_flame";

    public string Rocket { get; set; } = "ammo_rocket";

    public string Buck { get; set; } = "ammo_buck";

    public string Torpedo { get; set; } = "ammo_torpedo";

    public string Mine { get; set; } = "ammo_mine";

    public string AirStrike { get; set; } = "ammo_air_strike";

    public string RocketStrike { get; set; } = "ammo_rocket_strike";

    public string FireWall { get; set; } = "ammo_fire_wall";

    public string Shotgun { get; set; } = "ammo_shotgun";

    public string Napalm { get; set; } = "ammo_napalm";

    public string FlashBang { get; set; } = "ammo_flash_bang";

    public string PiercingStrike { get; set; } = "ammo_piercing_strike";

    public string SmokeGrenade { get; set; } = "ammo_smoke_grenade";

    public string SmokeGrenadeZone { get; set; } = "ammo_smoke_grenade_zone";

    public string Pollution { get; set; } = "ammo_pollution";

    public string DoubleRocket { get; set; } = "ammo_double_rocket";

    public string DoubleRocketFragment { get; set; } = "ammo_double_rocket_fragment";

    public string KnockOutStrike { get; set; } = "ammo_knock_out_strike";

    public string ChainLightning { get; set; } = "ammo_chain_lightning";
}

/// <summary>The object templates of lasting effects.</summary>
[Settings("effects_registry", "Resources/Registries")]
public sealed class EffectsRegistry : SystemSettings<EffectsRegistry>
{
    public string DestructionRegular { get; set; } = "effect_destruction_regular";

    public string LandingDust { get; set; } = "effect_landing_dust";

    public string LandingVehicle { get; set; } = "effect_landing_vehicle";

    public string LandingIncomingStrike { get; set; } = "effect_landing_incoming_strike";

    public string VehicleBlind { get; set; } = "effect_vehicle_blind";

    public string VehicleInvisible { get; set; } = "effect_vehicle_invisible";

    public string SmokeHidingArea { get; set; } = "effect_smoke_hiding_area";

    public string LightningShockWave { get; set; } = "effect_lightning_shock_wave";

    public string DestroyedTracks { get; set; } = "effect_destroyed_tracks";

    public string GearVehicle { get; set; } = "effect_gear_vehicle";

    public string GearAmmo { get; set; } = "effect_gear_ammo";
}

/// <summary>The object templates of hits and explosions.</summary>
[Settings("explosions_registry", "Resources/Registries")]
public sealed class ExplosionsRegistry : SystemSettings<ExplosionsRegistry>
{
    public string Regular { get; set; } = "explosion_regular";

    public string Artillery { get; set; } = "explosion_artillery";

    public string Vehicle { get; set; } = "explosion_vehicle";

    public string AirStrike { get; set; } = "explosion_air_strike";

    public string ExplosiveBulletHit { get; set; } = "explosion_explosive_bullet_hit";

    public string BulletHit { get; set; } = "explosion_bullet_hit";

    public string BulletMiss { get; set; } = "explosion_bullet_miss";

    public string CannonHit { get; set; } = "explosion_cannon_hit";

    public string CannonMiss { get; set; } = "explosion_cannon_miss";

    public string DashSparks { get; set; } = "explosion_dash_sparks";

    public string RocketStrike { get; set; } = "explosion_rocket_strike";

    public string BulletMegaHit { get; set; } = "explosion_bullet_mega_hit";

    public string TrackedMine { get; set; } = "explosion_tracked_mine";

    public string FlashBang { get; set; } = "explosion_flash_bang";

    public string Napalm { get; set; } = "explosion_napalm";

    public string Pollution { get; set; } = "explosion_pollution";

    public string SmokeGrenade { get; set; } = "explosion_smoke_grenade";

    public string DoubleRocket { get; set; } = "explosion_double_rocket";

    public string Lightning { get; set; } = "explosion_lightning";

    public string LightningHit { get; set; } = "explosion_lightning_hit";
}

/// <summary>The object templates of map objects other than vehicles.</summary>
[Settings("units_registry", "Resources/Registries")]
public sealed class UnitsRegistry : SystemSettings<UnitsRegistry>
{
    public string ControlPointBase { get; set; } = "unit_control_point_base";

    public string ChestPoints { get; set; } = "unit_chest_points";

    public string ChestBooster { get; set; } = "unit_chest_booster";

    public string CollectablePoint { get; set; } = "unit_collectable_point";

    public string CollectableBooster { get; set; } = "unit_collectable_booster";

    public string CollectableHealth { get; set; } = "unit_collectable_health";

    public string DeathArea { get; set; } = "unit_death_area";

    public string Turret { get; set; } = "unit_turret";

    public string TrackedMine { get; set; } = "unit_tracked_mine";

    public string Radar { get; set; } = "unit_radar";

    public string Resource { get; set; } = "unit_resource";

    public string ResourcePoint { get; set; } = "unit_resource_point";

    public Dictionary<GameModifier, string> GameModifierItems { get; set; } = new()
    {
        [GameModifier.ItemRage] = "unit_item_rage",
        [GameModifier.ItemCharging] = "unit_item_charging",
        [GameModifier.ItemHealing] = "unit_item_healing",
        [GameModifier.ItemAcceleration] = "unit_item_acceleration",
    };
}
