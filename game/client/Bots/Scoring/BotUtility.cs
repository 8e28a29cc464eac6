using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Perception;
using Grimtread.Model.Bots;
using Vek.Core.Geometry;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores one branch of a bot's tree. The utility selector reads the score again each time it chooses.</summary>
public abstract class BotUtility(IBotEnvironment botEnvironment) : IUtility
{
    public abstract float UtilityValue { get; }

    protected IBotEnvironment BotEnvironment => botEnvironment;

    protected BotBattleBehaviourConfig Config => botEnvironment.BotBehaviourConfig;

    protected IEnemyProvider Enemies => botEnvironment.EnemyProvider;

    protected IObjectsProvider Objects => botEnvironment.ObjectsProvider;

    protected ICharacter Self => botEnvironment.GetSelf();

    /// <summary>The distance band of the nearest visible enemy.</summary>
    protected EnemyStatus Status => Enemies.GetEnemyStatus(isRealPlayerOnly: false, onlyVisible: true);

    /// <summary>The distance band of the nearest visible human enemy.</summary>
    protected EnemyStatus RealPlayerStatus => Enemies.GetEnemyStatus(isRealPlayerOnly: true, onlyVisible: true);

    public void Reset()
    {
    }

    protected static float ByStatus(EnemyStatus status, BotBattleBehaviourConfig.EnemyModel weights) =>
        ByStatus(status, weights.EnemyOutOfViewRange, weights.EnemyInViewRange, weights.EnemyInNearRange);

    protected static float ByStatus(EnemyStatus status, float outOfView, float inView, float near) => status switch
    {
        EnemyStatus.InNearRange => near,
        EnemyStatus.InViewRange => inView,
        _ => outOfView,
    };

    /// <summary>Returns the weight of the distance band in which an object lies, or 0 without an object.</summary>
    protected float ByDistance(Vector2? position, float outOfView, float inView, float near)
    {
        if (position == null)
            return 0;

        var sqrDistance = botEnvironment.SqrDistanceTo(position.Value);
        if (sqrDistance < Config.NearRange * Config.NearRange)
            return near;

        return sqrDistance < Config.ViewRange * Config.ViewRange ? inView : outOfView;
    }

    /// <summary>Returns the weight of the distance band of the nearest visible enemy, however far away it is.</summary>
    protected float ByNearestEnemy(float noEnemy, float outOfView, float inView, float near) =>
        Enemies.GetNearestEnemy(onlyVisible: true) is { } enemy ? ByDistance(enemy.Position, outOfView, inView, near) : noEnemy;
}
