using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores circling the nearest enemy, unless that is a human: bots don't crowd human players.</summary>
public sealed class PursuitAndPatrolEnemyUtility : BotUtility
{
    private readonly Func<ICharacter, bool> _isInSafeArea;

    public PursuitAndPatrolEnemyUtility(IBotEnvironment botEnvironment) : base(botEnvironment) =>
        _isInSafeArea = enemy => Objects.IsInSafeArea(enemy.Position);

    public override float UtilityValue =>
        BotEnvironment.IsSafe() && CanPursue() ? ByStatus(Status, Config.Utility.PursuitAndPatrolEnemy) : 0;

    // Bots don't leave the safe area for a target. A pursuit without one fails in every tick, and the bot would never get to fire.
    private bool CanPursue() => Enemies.GetNearestEnemy(onlyVisible: true) is not { } nearest
        || (nearest.IsBot && Enemies.GetNearestEnemy(float.MaxValue, _isInSafeArea, onlyVisible: true) != null);
}
