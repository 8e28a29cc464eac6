/*
 * Patrols around a randomly chosen one of the map's advance points.
 */
namespace Grimtread.Client.Bots.Nodes.Movement;

public sealed class BattleRoyaleAdvance(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.MapProvider.GetAdvancePoints());
