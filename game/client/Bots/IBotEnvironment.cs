using Grimtread.Client.Bots.Actions;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Perception;
using Grimtread.Model;
using Grimtread.Model.Bots;
using Vek.Core.Geometry;
using Vek.Core.Time;

namespace Grimtread.Client.Bots;

/// <summary>The interface through which a bot's tree, scorers and shooting logic perceive the battle and act in it.</summary>
public interface IBotEnvironment
{
    BotBattleBehaviourConfig BotBehaviourConfig { get; }

    GameMode GameMode { get; }

    /// <summary>True once the start presentation is over.</summary>
    bool IsBattleStarted { get; }

    IReadOnlyDictionary<byte, int> TeamsScore { get; }

    WorldData WorldData { get; }

    /// <summary>Whether the tree labels the bot with its current branch.</summary>
    bool IsDebug { get; set; }

    /// <summary>The controlled character, or null between its death and its respawn. A tree is only ticked while there is one.</summary>
    ICharacter? ActiveCharacter { get; }

    /// <summary>The shot delay timer of the attack nodes, whose delay carries over from one branch to the next.</summary>
    Stopwatch CharacterShootDelayTimer { get; }

    /// <summary>Measures the time since an attack was interrupted. Not running while the bot holds the trigger.</summary>
    Stopwatch SinceCeaseFire { get; }

    /// <summary>Measures the time since the bot began its latest burst, which may be interrupted and go on in another branch.</summary>
    Stopwatch SinceBurstStart { get; }

    /// <summary>Measures how long the ability has been charged.</summary>
    Stopwatch DelayBeforeAbilityTimer { get; }

    /// <summary>Milliseconds that the bot holds back the current charge of its ability.</summary>
    long DelayBeforeAbilityTimerThreshold { get; set; }

    IAbilityProvider AbilityProvider { get; }

    IMapProvider MapProvider { get; }

    IEnemyProvider EnemyProvider { get; }

    IMoveProvider MoveProvider { get; }

    IAttackProvider AttackProvider { get; }

    IObjectsProvider ObjectsProvider { get; }

    /// <summary>Whether an obstacle that stops shots crosses the segment.</summary>
    bool HasObstacle(Vector2 from, Vector2 to);

    /// <summary>Returns the map's patrol point nearest to a random point of the ring around <paramref name="from"/>.</summary>
    Vector2 RandomPatrolPointFromCircle(Vector2 from, float minRadius, float maxRadius);

    /// <summary>Whether any obstacle is within half a unit of the position.</summary>
    bool HasObstacle(Vector2 pos);

    /// <summary>Whether the point is free of obstacles and passable on the navigation grid.</summary>
    bool IsReachable(Vector2 point);
}
