using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

/// <summary>The object templates of what vehicles fire.</summary>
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
}

/// <summary>The object templates of what lasts longer than a blast.</summary>
[Settings("effects_registry", "Resources/Registries")]
public sealed class EffectsRegistry : SystemSettings<EffectsRegistry>
{
    public string DestructionRegular { get; set; } = "effect_destruction_regular";

    public string LandingDust { get; set; } = "effect_landing_dust";

    public string LandingVehicle { get; set; } = "effect_landing_vehicle";

    public string LandingIncomingStrike { get; set; } = "effect_landing_incoming_strike";

    public string VehicleBlind { get; set; } = "effect_vehicle_blind";

    public string VehicleInvisible { get; set; } = "effect_vehicle_invisible";
}

/// <summary>The object templates of hits and blasts.</summary>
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
}

/// <summary>The object templates of what else lies on a battlefield.</summary>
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
}
