/*
 * Provides the environment in which bot nodes are tested: the test places enemies, walls and a
 * safe area and decides how much time passes. The arena hands itself to the providers as their
 * environment and is also the ability provider, which records targets instead of firing. Nodes
 * read its timers and world data, so this state outlives a single node. Run drives a node by
 * alternating clock steps with Process, and Dispose has to be called to clean up the providers and
 * the loop.
 */
using System.Reflection;
using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Actions;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Perception;
using Grimtread.Model;
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Bots;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;
using Vek.Simulation.Client;
using Vek.Simulation.Navigation;
using Vek.Testing;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Tests.Bots;

/// <summary>One bot at the origin of an open field, with the real providers, on a stepped clock.</summary>
internal sealed class BotArena : IBotEnvironment, IAbilityProvider, IDisposable
{
    private const int TickMs = 10;

    private readonly CloudClientLoop _loop = new();
    /// <summary>
    /// The providers of objects get this list once, in the constructor, and AddEnemy extends the
    /// same list later.
    /// </summary>
    private readonly List<ICharacter> _characters;
    private readonly MoveProvider _moveProvider;
    private readonly EnemyProvider _enemyProvider;

    public BotArena()
    {
        // A fixed seed makes the random choices of the bots the same in each run.
        Random.Instance.Reseed(7);
        Initialization.Init();
        _characters = [Self];
        var map = new MapConfig { SpawnPoints = [new() { Y = -40, TeamIndex = 0 }, new() { Y = 38, TeamIndex = 1 }] };
        var navigation = new NavigationSystem();
        // The callback answers false for any input, so navigation knows no obstacles; IsBehindWall
        // affects lines of fire, not paths.
        navigation.Init((_, _) => false, Points);
        // From here on the providers receive an arena that is only partly built: the ones assigned
        // further down are still null while a constructor runs.
        MapProvider = new MapProvider(this, map, TeamMode.Single, Points);
        _enemyProvider = new EnemyProvider(this);
        AttackProvider = new AttackProvider(this);
        ObjectsProvider = new ObjectsProvider(this, _characters);
        _moveProvider = new MoveProvider(this, navigation);
    }

    public FakeCharacter Self { get; } = new() { CharacterId = 1 };

    /// <summary>
    /// Navigation and the map provider share this object, and a test may add points to it after
    /// construction.
    /// </summary>
    public NavigationConfig Points { get; } = new() { HidePoints = [new(-20, 0)], PatrolPoints = [new(0, -20), new(0, 20)] };

    /// <summary>Blocks every line of fire to a position for which it returns true.</summary>
    public Predicate<Vector2> IsBehindWall { get; set; } = _ => false;

    public List<Vector2> AbilityAims { get; } = [];

    /// <summary>
    /// Without deviation the aim equals the target's position exactly, and equal bounds turn the
    /// random ability delay into a fixed 1000.
    /// </summary>
    public BotBattleBehaviourConfig BotBehaviourConfig { get; } = new() { ShootDeviationAngle = 0, DelayBeforeAbility = new(1000, 1000) };

    public GameMode GameMode { get; set; } = GameMode.TeamDeathmatch;

    public bool IsBattleStarted => true;

    public IReadOnlyDictionary<byte, int> TeamsScore { get; } = new Dictionary<byte, int>();

    /// <summary>
    /// The longest possible period keeps a kill of the player forbidden until a test lowers it.
    /// </summary>
    public WorldData WorldData { get; } = new() { HeroKillPeriodInMs = long.MaxValue };

    public bool IsDebug { get; set; }

    public ICharacter? ActiveCharacter => Self;

    public Stopwatch CharacterShootDelayTimer { get; } = new();

    public Stopwatch SinceCeaseFire { get; } = new();

    public Stopwatch SinceBurstStart { get; } = new();

    public Stopwatch DelayBeforeAbilityTimer { get; } = new();

    public long DelayBeforeAbilityTimerThreshold { get; set; }

    public bool IsAbilityAvailable { get; set; }

    public IAbilityProvider AbilityProvider => this;

    public IMapProvider MapProvider { get; }

    public IEnemyProvider EnemyProvider => _enemyProvider;

    public IMoveProvider MoveProvider => _moveProvider;

    public IAttackProvider AttackProvider { get; }

    public IObjectsProvider ObjectsProvider { get; }

    /// <param name="isHero">Whether the enemy is the local player, who is a beginner.</param>
    public FakeCharacter AddEnemy(float x, float y, bool isHero = false, ViewType type = ViewType.Vehicle)
    {
        // The bot has id 1 and nobody is ever removed, so the first enemy gets 2 and ids stay
        // unique. The owner id is the same number as a byte, which limits this to 255.
        var id = _characters.Count + 1;
        var enemy = new FakeCharacter
        {
            CharacterId = id, OwnerId = (byte)id, Position = new(x, y), TeamIndex = 1, IsHeroOwner = isHero, Type = type,
        };
        _characters.Add(enemy);
        if (isHero)
            WorldData.Beginners.Add(enemy.OwnerId);
        return enemy;
    }

    /// <summary>Sets the radius of the safe area around the middle of the field.</summary>
    public void LimitSafeArea(float radius) => typeof(ObjectsProvider)
        .GetField("_deathArea", BindingFlags.Instance | BindingFlags.NonPublic)!
        .SetValue(ObjectsProvider, new DeathArea { Radius = radius });

    public void Pass(int milliseconds) => _loop.Frame(milliseconds);

    /// <summary>Ticks the node now and every 10 ms until the time has passed, and returns its last result.</summary>
    public Result Run(Node node, int milliseconds = 0)
    {
        // A node that is still active isn't entered again, so consecutive calls continue the same
        // activation; after OnExit the next call enters it anew.
        if (!node.IsActive)
            node.OnEnter();

        var result = node.Process();
        // Time passes in whole ticks: 100 ms means ten more calls of Process after the first one,
        // and 25 ms would be rounded up to 30.
        for (var passed = 0; passed < milliseconds; passed += TickMs)
        {
            Pass(TickMs);
            result = node.Process();
        }

        return result;
    }

    /// <summary>
    /// Only the target counts, so a wall can be described without regard to where the shooter
    /// stands.
    /// </summary>
    public bool HasObstacle(Vector2 from, Vector2 to) => IsBehindWall(to);

    public bool HasObstacle(Vector2 pos) => false;

    public bool IsReachable(Vector2 point) => true;

    /// <summary>
    /// The radii are ignored; the map provider picks from the two patrol points.
    /// </summary>
    public Vector2 RandomPatrolPointFromCircle(Vector2 from, float minRadius, float maxRadius) => MapProvider.GetPatrolPosition(from);

    public void ActivateAbility(Vector2 target) => AbilityAims.Add(target);

    public void Dispose()
    {
        // The providers are cleaned up while the loop still exists.
        _moveProvider.Cleanup();
        _enemyProvider.Cleanup();
        _loop.Dispose();
    }
}
