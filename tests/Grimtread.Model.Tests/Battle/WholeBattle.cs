/*
 * Runs a whole battle of ten bots in two teams on a fake clock. The constructor loads the content,
 * sets up the world, adds the drivers and starts the battle; after that the caller only has to
 * call Tick. Each tick lets every driver act, drops an item when one is due, moves the clock and
 * then updates the world, which calls back into the handlers here when vehicles appear or die and
 * items are collected. Clock, random numbers and content are shared by the whole process, so an
 * instance must be disposed before another test relies on them.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Battle.Entities;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Tests.Content;
using Grimtread.Model.Vehicles;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.World;

namespace Grimtread.Model.Tests.Battle;

/// <summary>
/// A complete battle on shipped content (map, vehicles, abilities and balance) between two teams of simple bots. It includes a minimal
/// version of the room logic: respawns, power-up drops and item values.
/// </summary>
internal sealed class WholeBattle : IDisposable
{
    private const int Drivers = 10;
    private const int RespawnMilliseconds = 3000;
    private const int MillisecondsBetweenItems = 4000;

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly ShippedContent _content = new();
    private readonly List<Driver> _drivers = [];
    /// <summary>
    /// Counts the points items each vehicle has collected. The key is the character, not the
    /// driver, so a respawned vehicle starts again from zero.
    /// </summary>
    private readonly Dictionary<Character, int> _powerUps = [];
    private readonly Stopwatch _sinceItem;
    private readonly MapConfig _map;

    public WholeBattle(int seed)
    {
        Clock.Replace(_time);
        // Started only after the clock has been replaced, so that it measures battle time.
        _sinceItem = Stopwatch.StartNew();
        // Spawn points, detours and item drops all use this generator, so the seed makes these
        // choices repeatable.
        Random.Instance.Reseed(seed);
        _map = Application.Get<MapConfigStorage>().GetConfig(MapConfig.Identifier.ControlSectors01)!;
        // The factory learns from this lookup which vehicle config belongs to a new character; it
        // gets null if no driver uses that character config. The list is still empty here but is
        // read at each creation, after the drivers have been added.
        World.CharacterSystem.CharacterFactory = new ExtendedCharacterFactory(
            config => _drivers.Find(driver => driver.Opponent.OrvaneCharacterConfig!.ConfigId == config.ConfigId)?.VehicleConfig);
        EntityConfigurator.Configurate(World.EntitySystem.Factory);
        World.AddGameSystems();
        // Registers the methods below that carry handler attributes. It has to happen before the
        // first vehicle spawns, or that vehicle would get no regeneration.
        World.AttachHandlers(this);
        World.Update();

        var vehicles = Application.Get<VehicleConfigStorage>().GetKeys();
        // The user ids run from -1 to -10, and the teams alternate between 1 and 2, which makes
        // five drivers each. The vehicle types repeat once all have been used.
        for (var i = 0; i < Drivers; i++)
            AddDriver(userId: -1 - i, team: (byte)(1 + i % 2), vehicles[i % vehicles.Count]);

        Begin();
    }

    public GameWorld World { get; } = new();

    public IReadOnlyList<ControlPoint> ControlPoints { get; private set; } = [];

    public DeathArea DeathArea { get; private set; } = null!;

    public void Dispose()
    {
        _content.Dispose();
        Clock.Reset();
    }

    public T System<T>()
        where T : class, IGameWorldSystem => World.GetSystem<T>()!;

    public void Tick()
    {
        // The drivers act on the state left by the last update, and the update below then carries
        // out their moves and shots.
        foreach (var driver in _drivers)
            Play(driver);

        if (_sinceItem.ElapsedMilliseconds >= MillisecondsBetweenItems)
        {
            _sinceItem.Restart();
            var place = _map.Chests.Random();
            // The map's chest places serve as drop points, and each drop is either health or a
            // booster. Points items come only from destroyed vehicles.
            Drop(new Vector2(place.X, place.Y), Random.Instance.Range(0, 2) == 0
                ? GameConfig.Collectables.HealthConfigId
                : GameConfig.Collectables.BoosterConfigId);
        }

        _time.Advance(TimeSpan.FromMilliseconds(TestBattle.TickMilliseconds));
        World.Update();
    }

    [VehicleCreatedHandler]
    public void OnVehicleCreated(Vehicle vehicle) => System<HealthRegenerationSystem>().EnableHeal(vehicle.CharacterId);

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle) => Drop(vehicle.Position, GameConfig.Collectables.PointsConfigId);

    [CollectableCollectedHandler]
    public void OnCollected(CollectableItem item)
    {
        // The collector may be gone by the time this is handled; the item then has no effect.
        if (World.CharacterSystem.GetCharacterById(item.CollectorCharacterId) is not { } collector)
            return;

        if (item.IsHealth)
        {
            World.HealthSystem.HealBy(collector, PlayConfigStorage.PlayConfig.Mode.HealthRestoreFactor);
        }
        else if (item.IsBooster)
        {
            System<AbilitySystem>().AddAbility(collector);
        }
        else
        {
            // The power-up system is given the total, not an increment: 1 for the first item, 2
            // for the second.
            _powerUps[collector] = _powerUps.GetValueOrDefault(collector) + 1;
            System<PowerUpSystem>().SetPowerUp(collector, _powerUps[collector]);
        }
    }

    /// <summary>
    /// Gives the bot an owner in the world and keeps its id, by which Play later finds the driver's
    /// current vehicle.
    /// </summary>
    private void AddDriver(int userId, byte team, VehicleConfig.Identifier vehicle)
    {
        var slot = new VehicleSlot { VehicleConfigId = vehicle, Level = 1 };
        var bot = new BotReflection { BotIdentifier = userId, TeamIndex = team, VehicleSlot = slot };
        var opponent = OpponentBotFactory.CreateBotOpponent(
            bot, GameMode.BattleRoyal, GameModifier.Undefined, TeamMode.Single, isEasyMode: false, isIOEnemy: false);
        var owner = World.OwnerSystem.CreateOwner();
        owner.TeamIndex = opponent.TeamIndex;
        owner.SetUniqueIdentifier(userId);
        owner.SetOpponent(opponent);
        _drivers.Add(new Driver(owner.OwnerId, opponent, slot.GetCurrentLevelConfig(UserCategory.A)));
    }

    /// <summary>
    /// The drivers must exist already, since the player list is built from them. Map objects and
    /// power-ups are set up before the start is announced, so that systems reacting to it find them
    /// in place.
    /// </summary>
    private void Begin()
    {
        foreach (var obstacle in _map.StaticObstacles!)
            World.ObstacleSystem.CreateObstacle(obstacle);

        System<BattleInfoSystem>().InitOnBattleStarted(
            GameMode.BattleRoyal,
            GameModifier.Undefined,
            TeamMode.Single,
            isSinglePlay: false,
            _map,
            _drivers.Select(driver => new BattleInfoSystem.PlayerInfo
            {
                OwnerId = driver.OwnerId, TeamIndex = driver.Opponent.TeamIndex, VehicleSlot = driver.Opponent.VehicleSlot,
            }));
        ControlPoints = _map.ControlPoints!.ConvertAll(AddControlPoint);
        DeathArea = (DeathArea)World.EntitySystem.CreateEntity(new DeathAreaConfig())!;
        System<PowerUpSystem>().Activate();
        System<BattleLifecycleSystem>().InvokeBattleStarted();
    }

    private ControlPoint AddControlPoint(MapConfig.ControlPoint place)
    {
        // The new entity has a blank config; the place on the map reaches it only through the
        // Setup call on its control.
        var point = (ControlPoint)World.EntitySystem.CreateEntity(new ControlPointConfig())!;
        ((ControlPointControl)World.EntitySystem.GetEntityControl(point.EntityId)!).Setup(place);
        return point;
    }

    private void Drop(Vector2 position, int configId)
    {
        var config = PlayConfigStorage.PlayConfig;
        World.CollectableSystem.CreateCollectable(position, new CollectableConfig
        {
            ConfigId = configId, Radius = config.CollecatableSize, PickupTime = config.CollecatablePickupTime,
        }, userData: null);
    }

    private void Play(Driver driver)
    {
        // No vehicle means that the driver has not spawned yet or that its vehicle was destroyed.
        // Both cases go through the same wait, so the first spawn also comes after 3 s.
        if (System<VehicleSystem>().GetVehicleByOwner(driver.OwnerId) is not { } vehicle)
        {
            Wait(driver);
            return;
        }

        Move(driver, vehicle);
        // The magazine has to advance by the same time as the world, or the bot would fire faster
        // or slower than its config allows.
        driver.Magazine.Update(TestBattle.TickMilliseconds / 1000f);
        // MinBy returns null when there are no enemies, and the pattern then skips the fight.
        if (EnemiesOf(vehicle).MinBy(enemy => Vector2.SqrDistance(enemy.Position, vehicle.Position)) is { } enemy)
            Fight(driver, vehicle, enemy);
    }

    private void Wait(Driver driver)
    {
        // Called on every tick of the wait. The time has to keep running through these calls, and
        // only the Reset below sets it back for the next death.
        driver.Waiting.Start();
        if (driver.Waiting.ElapsedMilliseconds < RespawnMilliseconds)
            return;

        driver.Waiting.Reset();
        var place = _map.SpawnPoints.FindAll(point => point.TeamIndex == driver.Opponent.TeamIndex).Random();
        var config = driver.Opponent.OrvaneCharacterConfig!;
        var vehicle = World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            OwnerId = driver.OwnerId,
            TeamIndex = driver.Opponent.TeamIndex,
            Position = new Vector2(place.X, place.Y),
            Direction = Vector2.Up.Rotated(place.Angle),
            Health = config.MaxHealth,
            CharacterConfig = config,
            DamageMultiplier = 1,
        })!;
        // A magazine is bound to one vehicle, so each respawn needs a new one. It is set in the
        // same call that creates the vehicle, so Play never meets a vehicle without a magazine.
        driver.Magazine = new VehicleReloading(vehicle, driver.VehicleConfig, onMaxAmmo: null, onReload: null);
    }

    /// <summary>Drives toward the current goal, detouring around obstacles.</summary>
    private void Move(Driver driver, Vehicle vehicle)
    {
        if (driver.Detour.ElapsedMilliseconds > 1000)
            driver.Detour.Reset();

        // During a detour the direction is kept. Otherwise the vehicle would turn straight back to
        // the obstacle on the next tick.
        if (!driver.Detour.IsRunning)
            vehicle.Direction = (GetGoal(vehicle) - vehicle.Position).Normalized;

        var place = CharacterMovement.GetNewMovePosition(
            vehicle.Position, vehicle.Direction, vehicle.MaxSpeed, TestBattle.TickMilliseconds / 1000f, World.FixtureSystem);
        // An unchanged place means the way is blocked, except when the direction is zero because
        // the vehicle is already at its goal. The turn of 60 to 120 degrees takes effect on the
        // next tick and holds for about a second; if that way is blocked as well, it turns again.
        if (place == vehicle.Position && !vehicle.Direction.IsZero)
        {
            vehicle.Direction = vehicle.Direction.Rotated(Random.Instance.Range(60f, 120f)).Normalized;
            driver.Detour.Restart();
        }

        World.CharacterSystem.GetCharacterControl(vehicle.CharacterId)!.TargetMovePoint = place;
    }

    /// <summary>Returns the position of the nearest item, control point or enemy.</summary>
    private Vector2 GetGoal(Vehicle vehicle)
    {
        // Only points items count as goals; health and boosters are picked up just by passing over
        // them.
        var items = World.CollectableSystem.Collectables.Where(item => item.IsPoints).Select(item => item.Position);
        // Points already held by the vehicle's own team are left out, so bots move on after a
        // capture.
        var points = ControlPoints.Where(point => point.OwnerTeamIndex != vehicle.TeamIndex).Select(point => point.Position);
        var enemies = EnemiesOf(vehicle).Select(enemy => enemy.Position);
        // The default covers the case with no goal at all, in which MinBy would have nothing to
        // choose from; the vehicle then heads for the origin.
        return items.Concat(points).Concat(enemies).DefaultIfEmpty(Vector2.Zero)
            .MinBy(place => Vector2.SqrDistance(place, vehicle.Position));
    }

    private IEnumerable<Vehicle> EnemiesOf(Vehicle vehicle) =>
        System<VehicleSystem>().Vehicles.Where(other => other.TeamIndex != vehicle.TeamIndex);

    private void Fight(Driver driver, Vehicle vehicle, Vehicle enemy)
    {
        var delta = enemy.Position - vehicle.Position;
        var ammo = driver.Opponent.OrvaneAmmoConfig!;
        if (delta.Length < ammo.Range && driver.Magazine.CanShoot(isAbility: false, withoutCooldown: false))
        {
            // The shot is booked in the magazine before the ammo is created, so the cooldown holds
            // from the next tick on.
            driver.Magazine.ProcessRegularShot();
            World.AmmoSystem.CreateAmmo(vehicle, vehicle.Position, enemy.Position, ammo);
        }

        var ability = System<AbilitySystem>().GetAbilityByCharacterId(vehicle.CharacterId)!.CurrentAbilityConfig;
        // Abilities aimed at a position need the full offset to the enemy, the others only a
        // direction of length 1. With an enemy 6 units to the right, that is (6, 0) or (1, 0).
        if (delta.Length < ability.MaxRange)
            System<AbilitySystem>().ActivateAbility(vehicle.CharacterId, ability.Aim == AimType.Position ? delta : delta.Normalized);
    }

    private sealed class Driver(byte ownerId, BattleOpponent opponent, VehicleConfig vehicleConfig)
    {
        public byte OwnerId => ownerId;

        public BattleOpponent Opponent => opponent;

        public VehicleConfig VehicleConfig => vehicleConfig;

        /// <summary>
        /// Null until the first spawn; Play reads it only once the driver has a vehicle.
        /// </summary>
        public VehicleReloading Magazine { get; set; } = null!;

        /// <summary>Time spent waiting to respawn.</summary>
        public Stopwatch Waiting { get; } = new();

        /// <summary>Runs while the way to the goal is blocked.</summary>
        public Stopwatch Detour { get; } = new();
    }
}
