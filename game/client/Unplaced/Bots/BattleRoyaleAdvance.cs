/*
 * Patrols the map's advance points, which are read once, when the node is constructed.
 */
using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Nodes.Movement;

namespace Grimtread.Client.Unplaced.Bots;

public sealed class BattleRoyaleAdvance(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.MapProvider.GetAdvancePoints());
