using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Tests.Battle;

public sealed class WorldConfigurationTests : IDisposable
{
    private readonly ConfigFiles _configs = new(ConfigFiles.Load<GameConfigStorage>("""{"shooting": {"locktime": 0.2}}"""));

    public void Dispose() => _configs.Dispose();

    [Fact]
    public void A_vehicle_becomes_a_character_and_a_gun()
    {
        var vehicle = new VehicleConfig
        {
            ConfigId = VehicleConfig.Identifier.Sniper,
            ForwardMaxSpeed = 10,
            Health = 700,
            TowerOffset = 0.5f,
            AmmoDamage = 300,
            AmmoWidth = 0.4f,
            ShotIdentifier = ShotConfig.Identifier.Destroyer,
        };

        var character = new OrvaneData(7).GetCharacterConfig(vehicle, vehicleSkinId: 3);
        var gun = Assert.IsType<BulletConfig>(new OrvaneData(7).GetAmmoConfig(vehicle));

        Assert.Equal((7100, "11", 3), (character.ConfigId, character.UserData, character.Skin));
        Assert.Equal((9f, 700, new Vector2(2.5f, 3.2f)), (character.Speed, character.MaxHealth, character.Size));
        Assert.Equal((2f, 0.5f), (character.ShootOffset, character.WeaponPivot));
        Assert.Equal((7300, 300, 36f, 18f, "7"), (gun.ConfigId, gun.Damage, gun.Speed, gun.Range, gun.UserData));
        Assert.Equal((0.4f, 0.2f, DamageType.Regular), (gun.Width, gun.LockTime, gun.DamageType));

        vehicle.Ammo = VehicleConfig.AmmoType.Undefined;
        Assert.Throws<ArgumentOutOfRangeException>(() => new OrvaneData(7).GetAmmoConfig(vehicle));
    }

    [Theory]
    [InlineData(20, 4)]
    [InlineData(64, 8)]
    public void A_flame_is_as_wide_as_its_cone_and_grows_only_when_the_gun_charges(float angle, int rays)
    {
        var vehicle = new VehicleConfig
        {
            Ammo = VehicleConfig.AmmoType.Flame,
            AimConeAngle = angle,
            AmmoMaxRangeStanding = 10,
            AimConeAngleMax = 90,
            AmmoMaxRangeCharged = 15,
            AmmoDamageCharged = 3,
        };

        var flame = (FlameConfig)new OrvaneData(1).GetAmmoConfig(vehicle);
        Assert.Equal((rays, true, "4"), (flame.RaysCount, flame.IsCharacterPiercing, flame.UserData));
        Assert.Equal(20 * Math.Tan(angle / 2 * Math.PI / 180), flame.FinishWidth, 3);
        Assert.Equal((0f, 0f, 0f), (flame.MaxChargedRange, flame.MaxChargedAngle, flame.MaxChargedDamage));

        vehicle.AmmoCharging = true;
        flame = (FlameConfig)new OrvaneData(1).GetAmmoConfig(vehicle);
        Assert.Equal((15f, 90f, 3f), (flame.MaxChargedRange, flame.MaxChargedAngle, flame.MaxChargedDamage));
    }

    public static TheoryData<AbilityConfig.Identifier, AbilityConfig, Type?, int> Abilities => new()
    {
        { AbilityConfig.Identifier.Mines, new AbilityMinesConfig(), typeof(GrenadeConfig), 50 },
        { AbilityConfig.Identifier.Turret, new AbilityTurretConfig(), typeof(BulletConfig), 50 },
        { AbilityConfig.Identifier.AirStrike, new AbilityAirStrikeConfig(), typeof(GrenadeConfig), 50 },
        { AbilityConfig.Identifier.Napalm, new AbilityNapalmConfig(), typeof(GrenadeConfig), 50 },
        { AbilityConfig.Identifier.Dash, new AbilityDashConfig(), null, 0 },
        { AbilityConfig.Identifier.FlashBang, new AbilityFlashBangConfig(), typeof(GrenadeConfig), 50 },
        { AbilityConfig.Identifier.RocketStrike, new AbilityRocketStrikeConfig(), typeof(GrenadeConfig), 50 },
        { AbilityConfig.Identifier.FireWall, new AbilityFireWallConfig(), typeof(AttackZoneConfig), 50 },
        { AbilityConfig.Identifier.PiercingStrike, new AbilityPiercingStrikeConfig(), typeof(BulletConfig), 50 },
        { AbilityConfig.Identifier.SmokeGrenade, new AbilitySmokeGrenadeConfig(), typeof(GrenadeConfig), 0 },
        { AbilityConfig.Identifier.TrackedMine, new AbilityTrackedMineConfig(), null, 0 },
        { AbilityConfig.Identifier.Stealth, new AbilityStealthConfig(), null, 0 },
        { AbilityConfig.Identifier.Shotgun, new AbilityShotgunConfig(), typeof(BulletConfig), 50 },
        { AbilityConfig.Identifier.Pollution, new AbilityPollutionConfig(), typeof(GrenadeConfig), 50 },
        { AbilityConfig.Identifier.DoubleRocket, new AbilityDoubleRocketConfig(), typeof(BulletConfig), 0 },
        { AbilityConfig.Identifier.KnockOutStrike, new AbilityKnockOutStrikeConfig(), typeof(BulletConfig), 50 },
        { AbilityConfig.Identifier.Leap, new AbilityLeapConfig(), null, 0 },
        { AbilityConfig.Identifier.ChainLightning, new AbilityChainLightningConfig(), typeof(BulletConfig), 50 },
    };

    [Theory]
    [MemberData(nameof(Abilities))]
    public void An_ability_fires_shots_of_its_own_that_can_hit(
        AbilityConfig.Identifier identifier, AbilityConfig ability, Type? expected, int damage)
    {
        (ability.ConfigId, ability.Damage) = (identifier, 50);

        var ammo = new OrvaneData(-7).GetAbilityAmmoConfig(ability);

        Assert.Equal(expected, ammo?.GetType());
        if (ammo == null)
            return;

        Assert.Equal((identifier, true, DamageType.Ability, damage), (
            ammo.GetAbilityIdentifier(), ammo.IsAbility(), ammo.DamageType, ammo.Damage));
        Assert.Equal(0.2f, (ammo as BulletConfig)?.LockTime ?? 0.2f);
    }

    [Fact]
    public void An_abilitys_settings_must_be_of_its_own_class()
    {
        var orvane = new OrvaneData(7);
        foreach (var ability in new[] { new AbilityConfig(), new AbilityMinesConfig() })
        {
            ability.ConfigId = AbilityConfig.Identifier.Turret;
            Assert.Throws<InvalidCastException>(() => orvane.GetAbilityAmmoConfig(ability));
            Assert.Throws<InvalidCastException>(() => orvane.GetAbilityCharacterConfig(ability));
        }
    }

    [Fact]
    public void Smoke_and_fragments_hurt_where_the_first_shot_ends()
    {
        var orvane = new OrvaneData(7);
        var smoke = (AttackZoneConfig)orvane.GetAbilitySpecialAmmoConfig(new AbilitySmokeGrenadeConfig
        {
            ConfigId = AbilityConfig.Identifier.SmokeGrenade, AimRadius = 4, PeriodicDamageValue = 12,
        })!;
        var fragment = (GrenadeConfig)orvane.GetAbilitySpecialAmmoConfig(new AbilityDoubleRocketConfig
        {
            ConfigId = AbilityConfig.Identifier.DoubleRocket, FragmentsDamage = 30,
        })!;

        Assert.Equal((7609, 12, 4f, 4f), (smoke.ConfigId, smoke.Damage, smoke.Radius, smoke.ExplosionRadius));
        Assert.Equal((7614, 30), (fragment.ConfigId, fragment.Damage));
        Assert.Null(orvane.GetAbilitySpecialAmmoConfig(new AbilityMinesConfig { ConfigId = AbilityConfig.Identifier.Mines }));
    }
}
