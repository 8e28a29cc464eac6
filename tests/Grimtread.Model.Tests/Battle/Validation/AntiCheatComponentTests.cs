/*
 * Checks which shots and positions the room's anti-cheat hooks accept, and in which game modes the
 * hooks exist. The tests share one room context, and StartBattle ties everything to it: it
 * initialises the component on the room, builds a battle on that room's world, registers the guns
 * and starts. The tests then call the hooks on the ammo and character components directly.
 * ValidateAmmo answers null for an accepted shot and an object for a refused one, while the
 * instantiate hooks answer with a bool.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Validation;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.Validation;

public sealed class AntiCheatComponentTests : IContextInitializer
{
    private readonly RoomContext _room;

    public AntiCheatComponentTests()
    {
        var passport = new RoomPassport("127.0.0.1", 0, 1, "arena", "token", isOfflineMode: false, RoomCreationOptions.Default());
        _room = new RoomContext(passport, new ContextStorage(this));
    }

    /// <summary>
    /// Only the player gets a vehicle here. The enemy's gun and owner id serve as wrong inputs.
    /// </summary>
    [Fact]
    public void Each_client_may_fire_only_its_own_gun_at_its_vehicles_rate()
    {
        using var battle = StartBattle(GameMode.TeamDeathmatch, out var player, out var enemy);
        var vehicle = battle.Spawn(player);
        var hooks = _room.AmmoComponent;

        Assert.Null(hooks.ValidateAmmo!(vehicle, player.AmmoConfig, null));
        // Charging data may accompany a shot, but the stun effect further down, sent as user data,
        // gets the same gun refused.
        Assert.Null(hooks.ValidateAmmo(vehicle, player.AmmoConfig, AmmoExtentions.ConfigureAmmoChargingExtendedUserData(1, 2, 3, 4)));
        Assert.NotNull(hooks.ValidateAmmo(vehicle, enemy.AmmoConfig, null));
        var stun = new DataTable { [AmmoExtentions.UserDataKey.GearEffect.Stun] = (byte)99 };
        Assert.NotNull(hooks.ValidateAmmo(vehicle, player.AmmoConfig, stun));
        var volley = player.AmmoConfig.Volley!;
        // The limit of 3 per request matches AmmoPerCascade in StartBattle, so one request may
        // carry a whole volley.
        Assert.Equal((3, 0.05f), (player.AmmoConfig.MaxShotsPerRequest, volley.Interval));
        Assert.Equal((18, 4.28f), (player.AmmoConfig.Range, MathF.Round(volley.Width, 2))); // a fan of 18 degrees
        Assert.InRange(player.AmmoConfig.MaxAimDistance, 20, 20.2f);

        var turretAmmo = _room.ConfigComponent.AmmoConfigStorage.GetConfig(1401)!;
        Assert.NotNull(hooks.ValidateAmmo(vehicle, turretAmmo, null));
        // The turret gun belongs to the turret, not to the vehicle that has the same owner: the
        // same ammo is refused for the vehicle and accepted for the turret.
        Assert.Null(hooks.ValidateAmmo(new Turret(new CharacterConfig()) { OwnerId = vehicle.OwnerId }, turretAmmo, null));
        // A FireRate of 0.2 is the time between shots in seconds, so 1 / 0.2 = 5 shots per second.
        Assert.Equal((1, 5), (turretAmmo.MaxShotsPerRequest, turretAmmo.MaxShotsPerSecond));
        Assert.NotNull(hooks.ValidateAmmo(new TrackedMine(new CharacterConfig()) { OwnerId = vehicle.OwnerId }, player.AmmoConfig, null));

        // The first volley uses up the shooting cooldown of 0.5 s, so an identical one straight
        // after it is refused.
        Assert.True(hooks.ValidateAmmoGroupInstantiate!(vehicle.OwnerId, 3));
        Assert.False(hooks.ValidateAmmoGroupInstantiate(vehicle.OwnerId, 3));
        Assert.False(hooks.ValidateAmmoInstantiate!(enemy.Owner.OwnerId)); // has no vehicle yet
    }

    [Fact]
    public void An_owner_without_a_player_is_reported()
    {
        // The log is opened after the battle has started, so that it holds only what the late
        // vehicle causes.
        using var battle = StartBattle(GameMode.TeamDeathmatch, out _, out _);
        using var log = new LogCapture();
        var late = battle.AddVehicle();
        Assert.Single(log.Errors, line => line.Contains("anti cheat :: can not find anti cheat reloading for {"));
        Assert.Single(log.Errors, line => line.Contains("anti cheat :: can not find anti cheat movement for {"));

        // A missing check is logged but does not block play: the shot is allowed and the position
        // comes back unchanged.
        Assert.True(_room.AmmoComponent.ValidateAmmoInstantiate!(late.OwnerId));
        Assert.Equal("[Error] Cannot find anti cheat reloading for ownerId = " + late.OwnerId, log.Errors.Last());
        Assert.Equal(new Vector2(9, 9), _room.CharacterComponent.ValidateCharacterPosition!(late, new Vector2(9, 9)));
        Assert.Equal("[Error] Cannot find anti cheat movement for ownerId = " + late.OwnerId, log.Errors.Last());
    }

    [Theory]
    [InlineData(GameMode.Tutorial)]
    [InlineData(GameMode.Trial)]
    public void Solo_battles_are_not_validated(GameMode mode)
    {
        // Here the log is opened before the battle, so that errors raised while it starts would be
        // caught too.
        using var log = new LogCapture();
        using var battle = StartBattle(mode, out var player, out _);

        // Spawning and destroying a vehicle exercises both ends of its life, where a missing check
        // could be reported.
        battle.Hurt(battle.Spawn(player), null, 9999);
        battle.Tick();

        Assert.Null(_room.AmmoComponent.ValidateAmmoInstantiate);
        Assert.Null(_room.CharacterComponent.ValidateCharacterPosition);
        Assert.DoesNotContain(log.Errors, line => line.Contains("anti cheat"));
    }

    void IContextInitializer.InitializeContextStorage(ContextStorage storage)
    {
    }

    void IContextInitializer.InitializeContext(BaseContext context)
    {
    }

    private TestBattle StartBattle(GameMode mode, out TestBattle.Player player, out TestBattle.Player enemy)
    {
        new AntiCheatComponent().Init(_room);
        var battle = new TestBattle(_room.GameWorldComponent.GameWorld, mode);
        var vehicle = new VehicleConfig { ShotMode = ShotConfig.Mode.Burst, AmmoPerCascade = 3, MaxAmmo = 1, ShootingCooldown = 0.5f };
        var turret = new AbilityTurretConfig { FireRate = 0.2f };
        player = battle.AddPlayer(vehicle: vehicle, ability: turret);
        enemy = battle.AddPlayer(team: 2);
        // The guns must be in the room's own storage, since the first test reads the turret gun
        // back from there by its id.
        foreach (var gun in new[] { player.AmmoConfig, enemy.AmmoConfig, new OrvaneData(1).GetAbilityAmmoConfig(turret)! })
            _room.ConfigComponent.AmmoConfigStorage.AddConfig(gun.ConfigId, gun);

        battle.Start();
        return battle;
    }
}
