/*
 * Patrols the own base's position, read at construction; without a base the list is empty.
 */
using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Nodes.Movement;

namespace Grimtread.Client.Unplaced.Bots;

public sealed class PatrolOwnBase(IBotEnvironment botEnvironment)
    : PatrolAnyPosition(botEnvironment, botEnvironment.ObjectsProvider.OwnBase is { } ownBase ? [ownBase.Position] : []);
