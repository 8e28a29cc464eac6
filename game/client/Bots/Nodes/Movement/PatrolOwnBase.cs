/*
 * Patrols around the own base found at construction, or fails without one.
 */
namespace Grimtread.Client.Bots.Nodes.Movement;

public sealed class PatrolOwnBase(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.ObjectsProvider.OwnBase is { } ownBase ? [ownBase.Position] : []);
