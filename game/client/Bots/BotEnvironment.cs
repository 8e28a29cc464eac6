/*
 * Gives one bot's behaviour tree its view of the battle: the character it controls, its settings
 * and timers, the providers for map, movement, enemies, attack, abilities and objects, and answers
 * to obstacle and reachability questions. The constructor wires the providers to this object, and
 * the controller then swaps Character as the character dies and respawns, while the rest stays.
 * Obstacle queries run through the fixture system, whose callbacks report back through one shared
 * flag.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Actions;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Perception;
using Grimtread.Model;
using Grimtread.Model.Bots;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Vek.Core.Chance;
using Vek.Core.Cleaning;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Client;
using Vek.Simulation.Navigation;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots;

/// <summary>The environment of one bot in the running battle. It outlives the deaths of its character.</summary>
public sealed class BotEnvironment : IBotEnvironment, ICleanable
{
    private const int PointsCount = 12;
    private const float ScanRadius = 0.5f;

    private readonly BattleSession _battle;
    private readonly NavigationSystem _navigation;
    /// <summary>
    /// One circle is reused for the point scans; HasObstacle moves it to the queried point before
    /// each scan.
    /// </summary>
    private readonly Circle _scanShape = new(Vector2.Zero, ScanRadius);
    private readonly FixtureSystem.RaycastHandler _onRayHit;
    private readonly FixtureSystem.ScanHandler _onScanHit;
    private readonly MoveProvider _moveProvider;
    private readonly EnemyProvider _enemyProvider;
    /// <summary>
    /// Carries a query's answer out of the hit callbacks. Each query clears it first and reads it
    /// right after the call, so one query must finish before the next begins on the same
    /// environment.
    /// </summary>
    private bool _foundObstacle;

    /// <param name="characters">The controller's live list of every character in the battle.</param>
    public BotEnvironment(
        BattleSession battle,
        BotBattleBehaviourConfig botBehaviourConfig,
        ICharacter character,
        IReadOnlyList<ICharacter> characters,
        WorldData worldData)
    {
        _battle = battle;
        _navigation = battle.NavigationController.Navigation;
        _onRayHit = OnRayHit;
        _onScanHit = OnScanHit;
        BotBehaviourConfig = botBehaviourConfig;
        WorldData = worldData;
        Character = character;

        // A map without navigation data fails here, before the controller has added the bot to its
        // list.
        var navigationConfig = Application.Get<NavigationConfigStorage>(LocalPlayer.Current.Category).GetConfig(battle.MapConfig.ConfigId)
            ?? throw new InvalidOperationException($"navi.json has no entry for the map {battle.MapConfig.ConfigId}");
        // The providers receive this object while it is still being built. Character,
        // BotBehaviourConfig and WorldData are already set at this point, but the providers
        // created further down are still null.
        MapProvider = new MapProvider(this, battle.MapConfig, battle.TeamMode, navigationConfig);
        // The choice is made once from the first character's type. It stays right after a respawn
        // because the controller reuses a bot only for a character of the same type.
        AbilityProvider = character.Type == ViewType.Vehicle ? new VehicleAbilityProvider(this) : new EmptyAbilityProvider();
        _moveProvider = new MoveProvider(this, _navigation);
        AttackProvider = new AttackProvider(this);
        _enemyProvider = new EnemyProvider(this);
        ObjectsProvider = new ObjectsProvider(this, characters);
    }

    /// <summary>The controlled character; the controller clears it at a death and sets it at the respawn.</summary>
    public ICharacter? Character { get; set; }

    public ICharacter? ActiveCharacter => Character;

    public BotBattleBehaviourConfig BotBehaviourConfig { get; }

    public GameMode GameMode => _battle.GameMode;

    public bool IsBattleStarted => _battle.IsStarted;

    public IReadOnlyDictionary<byte, int> TeamsScore => _battle.RoundScoreController.TeamsScore;

    public WorldData WorldData { get; }

    public bool IsDebug { get; set; } = PlayConfigStorage.PlayConfig.Debug;

    public Stopwatch CharacterShootDelayTimer { get; } = new();

    public Stopwatch SinceCeaseFire { get; } = new();

    public Stopwatch SinceBurstStart { get; } = new();

    public Stopwatch DelayBeforeAbilityTimer { get; } = new();

    public long DelayBeforeAbilityTimerThreshold { get; set; }

    public IAbilityProvider AbilityProvider { get; }

    public IMapProvider MapProvider { get; }

    public IEnemyProvider EnemyProvider => _enemyProvider;

    public IMoveProvider MoveProvider => _moveProvider;

    public IAttackProvider AttackProvider { get; }

    public IObjectsProvider ObjectsProvider { get; }

    public bool HasObstacle(Vector2 from, Vector2 to)
    {
        _foundObstacle = false;
        GameplayManager.Instance.FixtureSystem.RayCast(from, to, Fixture.Type.Obstacle, _onRayHit);
        return _foundObstacle;
    }

    public bool HasObstacle(Vector2 pos)
    {
        _foundObstacle = false;
        _scanShape.Position = pos;
        GameplayManager.Instance.FixtureSystem.Scan(_scanShape, Fixture.Type.Obstacle, _onScanHit);
        return _foundObstacle;
    }

    /// <summary>
    /// Both tests must pass: no obstacle fixture within ScanRadius of the point, and a navigation
    /// system that calls the point passable.
    /// </summary>
    public bool IsReachable(Vector2 point) => !HasObstacle(point) && _navigation.IsPassable(point);

    public Vector2 RandomPatrolPointFromCircle(Vector2 from, float minRadius, float maxRadius) =>
        MapProvider.GetPatrolPosition(Random.Instance.PointFromCircle(from, minRadius, maxRadius));

    /// <summary>Returns a reachable point at the radius in one of twelve directions, or <paramref name="from"/> without one.</summary>
    public Vector2 PointFromCircle(Vector2 from, float radius, out bool isValid)
    {
        // The random start varies which direction wins when several are reachable.
        var first = Random.Instance.Range(0, PointsCount);
        for (var i = 0; i < PointsCount; i++)
        {
            // Steps are 30 degrees apart and run past a full turn without harm: with first = 10
            // and i = 3 the angle is 13 * 360 / 12 = 390, the same direction as 30. Twelve steps
            // therefore try each direction once.
            var candidate = from + Vector2.Right.Rotated((first + i) * 360f / PointsCount) * radius;
            isValid = IsReachable(candidate);
            if (isValid)
                return candidate;
        }

        isValid = false;
        return from;
    }

    /// <summary>
    /// Bot.Cleanup calls this after the behaviour tree's own cleanup.
    /// </summary>
    public void Cleanup()
    {
        _moveProvider.Cleanup();
        _enemyProvider.Cleanup();
    }

    /// <summary>
    /// An obstacle that ignores shooting lets the ray continue, so it does not block a line of
    /// fire. The point scan skips this exception: the same obstacle still makes a point
    /// unreachable.
    /// </summary>
    private FixtureSystem.Result OnRayHit(Fixture fixture, Vector2 intersection) =>
        fixture.Owner is Obstacle { Config.IgnoreShooting: true } ? FixtureSystem.Result.Continue : OnScanHit(fixture);

    /// <summary>
    /// One hit settles the answer, so the search stops there.
    /// </summary>
    private FixtureSystem.Result OnScanHit(Fixture fixture)
    {
        _foundObstacle = true;
        return FixtureSystem.Result.Stop;
    }
}
