using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Entities;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Configuration;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Owners;
using Vek.Simulation.World;

namespace Grimtread.Model.Tests.Battle;

/// <summary>
/// A battle with the game's rules on open ground, with no network, a manually stepped clock and a fixed random seed. The test supplies
/// each player's vehicle and ability configs.
/// </summary>
internal sealed class TestBattle : IDisposable
{
    public const int TickMilliseconds = 33;

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly ConfigFiles _configs;
    private readonly List<Player> _players = [];
    private short _obstacles;

    /// <param name="storages">Config storages in addition to those for vehicles, abilities and the two rule sets.</param>
    public TestBattle(GameMode mode = GameMode.TeamDeathmatch, params IConfigStorage[] storages)
        : this(new GameWorld(), mode, storages)
    {
    }

    /// <param name="world">An existing world, such as a room's.</param>
    public TestBattle(GameWorld world, GameMode mode = GameMode.TeamDeathmatch, params IConfigStorage[] storages)
    {
        Clock.Replace(_time);
        Random.Instance.Reseed(1);
        _configs = new ConfigFiles(
        [
            ConfigFiles.Load<VehicleConfigStorage>("{}"),
            ConfigFiles.Load<AbilityConfigStorage>("{}"),
            ConfigFiles.Load<GameConfigStorage>("{}"),
            ConfigFiles.Load<PlayConfigStorage>("{}"),
            .. storages,
        ]);
        World = world;
        World.CharacterSystem.CharacterFactory = new ExtendedCharacterFactory(
            config => _players.Find(player => player.CharacterConfig.ConfigId == config.ConfigId)?.VehicleConfig);
        EntityConfigurator.Configurate(World.EntitySystem.Factory);
        World.AddGameSystems();
        System<BattleInfoSystem>().GameMode = mode;
        World.Update();
    }

    public GameWorld World { get; }

    public void Dispose()
    {
        _configs.Dispose();
        Clock.Reset();
    }

    /// <summary>Returns the world's system of the given type.</summary>
    public T System<T>()
        where T : class, IGameWorldSystem => World.GetSystem<T>()!;

    /// <summary>Starts the battle, which enables reloading, ability updates and health regeneration.</summary>
    public void Start() => System<BattleLifecycleSystem>().InvokeBattleStarted();

    public void Finish() => System<BattleLifecycleSystem>().InvokeBattleFinished();

    public void Tick(int count = 1, int milliseconds = TickMilliseconds)
    {
        for (var i = 0; i < count; i++)
        {
            _time.Advance(TimeSpan.FromMilliseconds(milliseconds));
            World.Update();
        }
    }

    /// <summary>Ticks until at least so many seconds have passed.</summary>
    public void Pass(float seconds) => Tick((int)MathF.Ceiling(seconds * 1000 / TickMilliseconds));

    /// <summary>Adds a player without spawning a vehicle.</summary>
    /// <param name="vehicle">Defaults to a vehicle with 1000 health and 100 damage per shot.</param>
    /// <param name="ability">The ability's config; its class determines the ability identifier.</param>
    public Player AddPlayer(byte team = 1, VehicleConfig? vehicle = null, AbilityConfig? ability = null, bool isBot = false)
    {
        // Each player gets a unique vehicle id, so that tests can configure vehicles independently.
        vehicle ??= new VehicleConfig { Health = 1000, AmmoDamage = 100 };
        vehicle.ConfigId = (VehicleConfig.Identifier)_players.Count;
        vehicle.AbilityIdentifier = ability == null ? AbilityConfig.Identifier.Undefined : IdentifierOf(ability);
        Application.Get<VehicleConfigStorage>().Replace(vehicle.ConfigId, vehicle);
        if (ability != null)
            Application.Get<AbilityConfigStorage>().Replace(ability.ConfigId = vehicle.AbilityIdentifier, ability);

        var owner = World.OwnerSystem.CreateOwner();
        owner.TeamIndex = team;
        var userId = isBot ? -owner.OwnerId : owner.OwnerId;
        var orvane = new OrvaneData(userId);
        var opponent = new BattleOpponent
        {
            UserId = userId,
            TeamIndex = team,
            VehicleIdentifier = vehicle.ConfigId,
            VehicleLevel = 1,
            GameMode = World.GetGameMode(),
            OrvaneCharacterConfig = orvane.GetCharacterConfig(vehicle, 0),
            OrvaneAmmoConfig = orvane.GetAmmoConfig(vehicle),
        };
        owner.SetUniqueIdentifier(userId);
        owner.SetOpponent(opponent);

        var info = new BattleInfoSystem.PlayerInfo
        {
            OwnerId = owner.OwnerId,
            TeamIndex = team,
            VehicleSlot = opponent.VehicleSlot,
        };
        var battle = System<BattleInfoSystem>();
        battle.InitOnBattleStarted(battle.GameMode, battle.GameModifier, battle.TeamMode, battle.IsSinglePlay, battle.MapConfig, [info]);

        var player = new Player(owner, info, vehicle, opponent.OrvaneCharacterConfig, opponent.OrvaneAmmoConfig);
        _players.Add(player);
        return player;
    }

    /// <summary>Spawns or respawns the player's vehicle at full health, facing +y.</summary>
    public Vehicle Spawn(Player player, float x = 0, float y = 0) =>
        (Vehicle)World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            OwnerId = player.Owner.OwnerId,
            TeamIndex = player.Owner.TeamIndex,
            Position = new Vector2(x, y),
            Direction = Vector2.Up,
            Health = player.CharacterConfig.MaxHealth,
            CharacterConfig = player.CharacterConfig,
            DamageMultiplier = 1,
        })!;

    /// <summary>Adds a player and spawns their vehicle.</summary>
    public Vehicle AddVehicle(
        float x = 0, float y = 0, byte team = 1, VehicleConfig? vehicle = null, AbilityConfig? ability = null, bool isBot = false) =>
        Spawn(AddPlayer(team, vehicle, ability, isBot), x, y);

    public Player PlayerOf(Character character) => _players.Find(player => player.Owner.OwnerId == character.OwnerId)!;

    /// <summary>Creates an entity and returns its control.</summary>
    public TControl AddEntity<TControl>(BaseEntityConfig config)
        where TControl : IEntityControl =>
        (TControl)World.EntitySystem.GetEntityControl(World.EntitySystem.CreateEntity(config)!.EntityId)!;

    /// <summary>Moves the character on the next tick, as a position report from its client would.</summary>
    public void Move(Character character, float x, float y) =>
        World.CharacterSystem.GetCharacterControl(character.CharacterId)!.TargetMovePoint = new Vector2(x, y);

    /// <summary>Fires the vehicle's main gun from the vehicle's centre.</summary>
    public Ammo Shoot(Vehicle vehicle, float aimX, float aimY) => World.AmmoSystem.CreateAmmo(
        vehicle, vehicle.Position, new Vector2(aimX, aimY), PlayerOf(vehicle).AmmoConfig)!;

    /// <summary>Applies damage immediately. A killed victim is removed on the next tick.</summary>
    public void Hurt(Character victim, Character? damager, int damage, byte damageType = DamageType.Regular) =>
        World.DamageSystem.ProcessDamage(victim, damager, damage, damageType);

    /// <summary>Adds a rectangular obstacle that blocks vehicles and shots.</summary>
    public void AddWall(float x, float y, float width, float height) => World.ObstacleSystem.CreateObstacle(new ObstacleConfig
    {
        ObstacleId = ++_obstacles,
        ShapeType = ShapeType.Rectangle,
        CenterPosition = new Vector2(x, y),
        RectSize = new Vector2(width, height),
    });

    private static AbilityConfig.Identifier IdentifierOf(AbilityConfig ability) => ability.GetType() == typeof(AbilityConfig)
        ? ability.ConfigId
        : Enum.Parse<AbilityConfig.Identifier>(ability.GetType().Name["Ability".Length..^"Config".Length]);

    /// <summary>A battle participant with the configs of their vehicle and gun.</summary>
    public sealed record Player(
        Owner Owner,
        BattleInfoSystem.PlayerInfo Info,
        VehicleConfig VehicleConfig,
        CharacterConfig CharacterConfig,
        AmmoConfig AmmoConfig);
}
