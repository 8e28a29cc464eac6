/*
 * Switches cheats on and off for an owner and checks their effect on that owner's vehicle, shots
 * and ability. A toggle changes the maximum health and the damage of new shots at once, whereas
 * healing and charging happen when the cheat system is updated. The tests call that update
 * themselves instead of ticking the battle.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Tests.Ammunition;
using Vek.Simulation.Tests.World;

namespace Vek.Simulation.Tests.Cheats;

public sealed class CheatTests : IDisposable
{
    private readonly Battlefield _battle = new();

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void An_immortal_owner_has_ten_lives_and_is_healed_below_four_fifths()
    {
        var cheats = _battle.World.CheatSystem;
        var vehicle = _battle.AddVehicle(Vector2.Zero, ownerId: 1);
        var other = _battle.AddVehicle(Vector2.Zero, ownerId: 2);

        cheats.ToggleImmortal(1);
        Assert.Equal((1000, 100), (vehicle.MaxHealth, other.MaxHealth));

        // 800 is exactly four fifths of 1000 and is left alone; 799 is the first value that is
        // healed, and it is healed to the full maximum.
        vehicle.Health = 800;
        cheats.Update();
        Assert.Equal(800, vehicle.Health);

        vehicle.Health = 799;
        other.Health = 1;
        cheats.Update();
        Assert.Equal((1000, 1), (vehicle.Health, other.Health));

        cheats.ToggleImmortal(1);
        vehicle.Health = 1;
        cheats.Update();
        Assert.Equal((100, 1), (vehicle.MaxHealth, vehicle.Health));
    }

    [Fact]
    public void Deadly_shots_begin_with_the_next_one()
    {
        var config = new CustomAmmoConfig { Damage = 5 };
        var shooter = _battle.AddVehicle(Vector2.Zero);
        // Custom ammo is built through these two factory hooks, so they are set before the first
        // shot.
        _battle.World.AmmoSystem.Factory.CustomAmmo = (id, custom) => new Ammo(id, custom);
        _battle.World.AmmoSystem.Factory.CustomAmmoControl = (world, ammo) => new Still(world, ammo);

        var before = Shoot();
        _battle.World.CheatSystem.ToggleUltraDamage(shooter.OwnerId);
        var during = Shoot();
        _battle.World.CheatSystem.ToggleUltraDamage(shooter.OwnerId);

        // The first shot is read after both toggles and still has damage 5, since the damage is
        // fixed when the shot is created.
        Assert.Equal([5, 99999, 5], [before.Damage, during.Damage, Shoot().Damage]);

        Ammo Shoot() => _battle.World.AmmoSystem.CreateAmmo(shooter, Vector2.Zero, Vector2.Up, config)!;
    }

    [Fact]
    public void An_ability_is_charged_again_and_again_until_it_is_switched_off()
    {
        var abilities = new Abilities();
        _battle.World.AddSystems([abilities]);
        _battle.AddVehicle(Vector2.Zero, ownerId: 1);
        var charges = new List<bool>();

        // The second round switches the cheat on, the third leaves it on and the fourth switches
        // it off. The charge is cleared in every round, so a true value can only come from that
        // round's update.
        foreach (var isToggled in new[] { false, true, false, true })
        {
            if (isToggled)
                _battle.World.CheatSystem.ToggleInfAbility(1);

            abilities.IsCharged = false;
            _battle.World.CheatSystem.Update();
            charges.Add(abilities.IsCharged);
        }

        Assert.Equal([false, true, true, false], charges);
    }
}
