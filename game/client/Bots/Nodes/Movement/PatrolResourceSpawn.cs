namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Patrols around the map's first resource point.</summary>
public sealed class PatrolResourceSpawn(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.MapProvider.ResourcePoints is [var first, ..] ? [new(first.X, first.Y)] : []);
