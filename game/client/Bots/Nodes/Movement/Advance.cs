namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives toward the enemy's spawn.</summary>
public sealed class Advance(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.MapProvider.EnemySpawnPositions);
