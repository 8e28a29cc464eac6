/*
 * Shows a modifier item from its arrival to its collection. Setting the entity runs Setup, which
 * places the view and starts the flight; OnUpdate then watches the item and starts the collection
 * once it is assigned.
 */
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Model.Battle.Modifiers;
using Vek.Engine.Objects;
using Vek.Simulation.Entities;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.MapObjects.Modifiers;

/// <summary>The view of a rage, charging, healing or acceleration item. The kinds differ only in their templates.</summary>
public sealed class GameModifierItemBehaviour : PickupBehaviour, IEntityBehaviour
{
    private GameModifierItem? _item;
    private bool _isCollected;

    IEntity IEntityBehaviour.Entity
    {
        get => _item!;
        set => Setup((GameModifierItem)value);
    }

    public void Setup(GameModifierItem item)
    {
        _item = item;
        // Must come before FlyIn, which takes the current position as the end of the arc.
        Transform.Position = item.Position.ToVector3();
        FlyIn(item.Position);
    }

    public void OnCollected()
    {
        // Stops later updates from starting a second collection while the view shrinks.
        _isCollected = true;
        Vanish(_item!.OwnerCharacterId);
    }

    protected override void OnUpdate()
    {
        if (!_isCollected && _item is { IsAssigned: true })
            OnCollected();
        // The base moves the collection effect along with the collector, so this call must stay.
        base.OnUpdate();
    }
}
