/*
 * Patrols around the enemy base found at construction, or fails without one.
 */
namespace Grimtread.Client.Bots.Nodes.Movement;

public sealed class PatrolEnemyBase(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.ObjectsProvider.EnemyBase is { } enemyBase ? [enemyBase.Position] : []);
