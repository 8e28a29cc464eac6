using Vek.Core.Events;
using Vek.Simulation.Collectables;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.Events;

/// <summary>The hero's vehicle entered or left the pick-up area of an item.</summary>
public sealed class CollectingStatusEvent(
    CharacterBehaviour character, CollectingStatusEvent.CollectingStatus status, CollectableItem collectableItem) : Event
{
    public enum CollectingStatus
    {
        Enter = 0,
        Exit = 1,
    }

    public CharacterBehaviour Character => character;

    public CollectingStatus Status => status;

    public CollectableItem CollectableItem => collectableItem;
}
