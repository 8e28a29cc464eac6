using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Tests.World;
using Vek.Simulation.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Ammunition;

public sealed class AmmoSystemTests : IDisposable
{
    private static readonly CustomAmmoConfig Dart = new() { Speed = 10, Range = 20, Damage = 7 };

    private readonly Battlefield _battle = new();
    private readonly List<string> _trace = [];
    private readonly Character _shooter;

    public AmmoSystemTests()
    {
        _shooter = _battle.AddVehicle(Vector2.Zero, ownerId: 4);
        System.Factory.CustomAmmo = (id, config) => new Ammo(id, config);
        System.Factory.CustomAmmoControl = (world, ammo) => new Flight(world, ammo, _trace);
        System.OnAmmoCreated += ammo => _trace.Add($"created {ammo.AmmoId}, listed {System.Ammo.Contains(ammo)}");
        System.OnAmmoDestroyed += ammo => _trace.Add($"destroyed {ammo.AmmoId}, listed {System.Ammo.Contains(ammo)}");
    }

    private AmmoSystem System => _battle.World.AmmoSystem;

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_cancelled_shot_takes_part_in_one_more_tick_and_leaves_with_the_next()
    {
        var shot = Shoot()!;
        Shoot();

        System.RequestDestroyAmmo(shot.AmmoId);
        System.RequestDestroyAmmo(shot.AmmoId);
        _battle.Tick();
        Assert.False(shot.IsAlive);
        _battle.Tick();

        Assert.Equal(
            [
                "created 1, listed True", "created 2, listed True",
                "flies 1", "flies 2",
                "destroyed 1, listed False", "flies 2",
            ],
            _trace);
        Assert.Equal(System.Ammo, System.Controls.Select(control => control.Ammo));
    }

    [Fact]
    public void A_shot_inherits_its_shooters_damage_multiplier()
    {
        _shooter.DamageAdder = 3;
        _shooter.DamageDealingMultiplier = 1.5f;

        var shot = Shoot()!;

        Assert.Equal((4, _shooter.CharacterId, 13), (shot.OwnerId, shot.OwnerCharacterId, shot.Damage)); // 10.5 rounds to the even 10
    }

    [Fact]
    public void Dead_characters_cannot_shoot_and_unknown_ammo_is_rejected()
    {
        using var log = new LogCapture();
        Assert.Null(Shoot(new AmmoConfig()));
        Assert.EndsWith("Ammo system received unsupported ammo config type = AmmoConfig", Assert.Single(log.Errors));

        _shooter.Health = 0;
        _battle.Tick();
        Assert.Null(Shoot());
        Assert.Empty(_trace);
    }

    private Ammo? Shoot(AmmoConfig? config = null) =>
        System.CreateAmmo(_shooter, Vector2.Zero, Vector2.Up, config ?? Dart);

    private sealed class Flight(GameWorld world, Ammo ammo, List<string> trace) : AmmoControl(world, ammo)
    {
        public override void Update(float dt) => trace.Add("flies " + Ammo.AmmoId);
    }
}
