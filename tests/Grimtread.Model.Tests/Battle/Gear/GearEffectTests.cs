/*
 * Tests gear effects, which change a player's shots and vehicle in reaction to hits, ability use,
 * magazine status and damage. The constructor sets up a started battle with one player and
 * vehicle, and xUnit builds a new instance per test case, so no state carries over. A test creates
 * an effect for the player, triggers it through Shoot, Use, Report or Hurt, lets time run with
 * Pass and reads the result.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Gear;
using Grimtread.Model.Battle.Vehicles;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Tests.Battle.Gear;

public sealed class GearEffectTests : IDisposable
{
    private readonly TestBattle _battle = new();
    private readonly TestBattle.Player _player;
    private readonly Vehicle _vehicle;

    public GearEffectTests()
    {
        _player = _battle.AddPlayer(ability: new AbilityDashConfig());
        _vehicle = _battle.Spawn(_player);
        _battle.Start();
    }

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void Hits_splash_onto_enemies_once_and_never_onto_friends()
    {
        // The result is discarded because constructing the effect with the world and the player is
        // enough to make it work; its settings are filled in straight afterwards.
        _ = new GearEffect.AmmoExplosion(_battle.World, _player.Info) { ExtraDamage = 50 };
        var victim = _battle.AddVehicle(0, 10, team: 2);
        var near = _battle.AddVehicle(3, 10, team: 2);
        var far = _battle.AddVehicle(9, 10, team: 2);
        var friend = _battle.AddVehicle(-3, 10);

        var shot = _battle.Shoot(_vehicle, 0, 10);
        _battle.Pass(1);

        Assert.Equal(3, shot.GetGearEffect_Explosion_Radius());
        // The direct victim takes the plain 100 without the extra 50. Both near and friend stand 3
        // from the victim, the splash radius, so only the team explains why friend is unhurt; far
        // is 9 away.
        Assert.Equal((900, 950, 1000, 1000), (victim.Health, near.Health, far.Health, friend.Health));
    }

    [Theory]
    [InlineData(1, false, true)]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    public void Some_hits_stun_except_on_immortal_targets(float probability, bool isImmortal, bool expected)
    {
        // Probabilities of 1 and 0 make the random outcome certain.
        _ = new GearEffect.AmmoStun(_battle.World, _player.Info) { StunProbability = probability, StunDuration = 5 };
        var victim = _battle.AddVehicle(0, 10, team: 2);
        if (isImmortal)
            _battle.World.CharacterSystem.SetCharacterImmortalPeriod(victim, 5000);

        _battle.Shoot(_vehicle, 0, 10);
        _battle.Pass(1);

        Assert.Equal(expected, victim.IsGearEffectStunActive());
    }

    [Fact]
    public void Using_the_ability_brings_shots_speed_and_stronger_shots_for_a_while()
    {
        var reloaded = new Listener();
        _battle.World.AttachHandlers(reloaded);
        _ = new GearEffect.AddAmmoAfterAbility(_battle.World, _player.Info) { AmmoCount = 2 };
        _ = new GearEffect.IncreasedSpeedAfterAbility(_battle.World, _player.Info) { Duration = 4, IncreaseSpeedFactor = 1.5f };
        _ = new GearEffect.IncreasedDamageAfterAbility(_battle.World, _player.Info) { Duration = 4, IncreaseFactor = 0.255f };
        var victim = _battle.AddVehicle(0, 10, team: 2);
        // Fired away from the victim at (0, 10), so this reference shot leaves its health
        // untouched.
        Assert.Equal(100, _battle.Shoot(_vehicle, 0, -10).Damage);

        Use(_vehicle);
        Use(_battle.AddVehicle(ability: new AbilityDashConfig())); // another vehicle's ability has no effect

        Assert.Equal([(_vehicle, 2)], reloaded.Reloads);
        Assert.Equal(1.5f, _vehicle.GetSpeedModifier_GearEffectIncreasedSpeedAfterAbility());
        // 100 * 1.255 is 125.5, and the shot carries the whole number 125, which leaves the victim
        // 875 of its 1000 health.
        Assert.Equal(125, _battle.Shoot(_vehicle, 0, 10).Damage);
        _battle.Pass(3.9f);
        Assert.Equal(875, victim.Health);
        Assert.Equal(4, victim.GetGearEffectIncreasedDamageAfterAbilityDuration());
        // In total 4.1 s have passed since the ability was used, just over the duration of 4.
        _battle.Pass(0.2f);
        Assert.Equal(100, _battle.Shoot(_vehicle, 0, -10).Damage);
    }

    [Fact]
    public void The_first_shot_of_a_full_magazine_is_stronger_now_and_then()
    {
        _ = new GearEffect.IncreasedFirstAmmoDamage(_battle.World, _player.Info) { Cooldown = 10, IncreaseFactor = 0.5f };

        // A new magazine counts as full without a report, so the first shot gets 100 * 1.5 = 150.
        Assert.Equal([150, 100], TwoShots());
        _battle.Pass(5);
        Report(AmmoStatus.Filled);
        // The magazine is full again, but only 5 of the 10 seconds of cooldown have passed.
        Assert.Equal([100, 100], TwoShots());
        _battle.Pass(6);
        // At 11 s the cooldown is over, yet the bonus needs a new report of a full magazine, since
        // shots were fired after the last one.
        Assert.Equal([100, 100], TwoShots());
        Report(AmmoStatus.Filled);
        Assert.Equal([150, 100], TwoShots());

        int[] TwoShots() => [_battle.Shoot(_vehicle, 0, 10).Damage, _battle.Shoot(_vehicle, 0, 10).Damage];
    }

    [Fact]
    public void An_empty_magazine_and_low_health_trigger_gear_bonuses()
    {
        _ = new GearEffect.NoAmmoHpRestore(_battle.World, _player.Info) { Cooldown = 10, RestoreFactor = 0.2f };
        _ = new GearEffect.IncreasedSpeedLowHealth(_battle.World, _player.Info)
        {
            TriggerHealthValue = 0.5f, IncreaseSpeedFactor = 2, Duration = 1, Cooldown = 10,
        };

        _battle.Hurt(_vehicle, null, 500);
        // Health of 500 out of 1000 is exactly the trigger value of 0.5 and does not start the
        // effect; it has to fall below, as the next hit to 300 does.
        Assert.Equal(1, _vehicle.GetSpeedModifier_GearEffectIncreasedSpeedLowHealth());
        _battle.Hurt(_vehicle, null, 200);
        Assert.Equal(2, _vehicle.GetSpeedModifier_GearEffectIncreasedSpeedLowHealth());

        Report(AmmoStatus.Empty);
        Report(AmmoStatus.Empty);
        // The bonus is a share of current health, not of the maximum: 300 * 1.2 = 360. The second
        // report falls within the cooldown and adds nothing; after 10 s, 360 * 1.2 = 432.
        Assert.Equal(360, _vehicle.Health);
        _battle.Pass(10);
        Report(AmmoStatus.Empty);
        Assert.Equal(432, _vehicle.Health);
    }

    [Fact]
    public void Effect_values_on_a_shot_are_quantized()
    {
        var ammo = new Ammo(1, new AmmoConfig());
        Assert.Equal((false, 0f, Vector2.Zero), (
            ammo.HasGearEffect_Stun(), ammo.GetKnockOut(), ammo.GetSmokeGrenadeHidingAreaPosition()));

        ammo.SetKnockOut(2);
        ammo.SetGearEffect_Stun(0.07f);
        ammo.SetGearEffect_Explosion_Radius(99);

        // 0.07 drops to 0.05, and 99 is limited to 12.75, which is 255 steps of 0.05.
        Assert.Equal((2f, 0.05f, 12.75f), (ammo.GetKnockOut(), ammo.GetGearEffect_Stun(), ammo.GetGearEffect_Explosion_Radius()));

        // A client may send whatever it likes.
        ammo.ExtendedUserData![AmmoExtentions.UserDataKey.Ability.KnockOut] = "long";
        // A value of the wrong type is treated as missing, so the getter returns its default
        // instead of throwing.
        Assert.Equal((false, 0f), (ammo.HasKnockOut(), ammo.GetKnockOut()));
    }

    /// <summary>
    /// Charges the ability first so that it can be activated at once, and fails the test if
    /// activation is refused.
    /// </summary>
    private void Use(Vehicle vehicle)
    {
        var system = _battle.System<AbilitySystem>();
        system.ChargeAbility(vehicle);
        Assert.True(system.ActivateAbility(vehicle.CharacterId, Vector2.Up));
    }

    /// <summary>
    /// Passes the status directly to the system under the player's owner id, in place of a magazine
    /// that really fills or empties.
    /// </summary>
    private void Report(AmmoStatus status) => _battle.System<AmmoStatusSystem>().OnAmmoStatusChanged(status, _player.Owner.OwnerId);

    public sealed class Listener
    {
        public List<(Vehicle Vehicle, int Count)> Reloads { get; } = [];

        [VehicleFastReloadHandler]
        public void OnFastReload(Vehicle vehicle, byte count) => Reloads.Add((vehicle, count));
    }
}
