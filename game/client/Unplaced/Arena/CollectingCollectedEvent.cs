/*
 * Carries the character and the item it collected to listeners; both are set at construction and
 * cannot be replaced afterwards.
 */
using Vek.Core.Events;
using Vek.Simulation.Collectables;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>A character has finished collecting an item.</summary>
public sealed class CollectingCollectedEvent(CharacterBehaviour character, CollectableItem collectableItem) : Event
{
    public CharacterBehaviour Character => character;

    public CollectableItem CollectableItem => collectableItem;
}
