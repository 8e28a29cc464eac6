using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Nodes.Attacks;

namespace Grimtread.Client.Unplaced.Bots;

/// <summary>Prefers the enemy base to other targets while it is in range.</summary>
public sealed class AttackEnemyBase(IBotEnvironment botEnvironment) : SimpleAttack(botEnvironment, disableAimDeviation: false)
{
    protected override IAttackTarget? GetTarget() =>
        BotEnvironment.ObjectsProvider.EnemyBase is { } enemyBase && BotEnvironment.SqrDistanceTo(enemyBase.Position) <= Range * Range
            ? enemyBase
            : base.GetTarget();
}
