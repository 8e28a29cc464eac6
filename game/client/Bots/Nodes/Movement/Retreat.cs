namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives back to the team's spawn.</summary>
public sealed class Retreat(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.MapProvider.OwnSpawnPositions);
