/*
 * Carries a pickup item's state from server to client under byte keys that both classes share. On
 * the server, GenerateInfo passes each property with its remembered previous value to ApplyData,
 * which builds up the message. On the client, UpdateInfo reads the same keys back into its own
 * item. The item's Config is not among them.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>Replicates an item's position and state to the clients.</summary>
public sealed class GameModifierItemReporter : EntityReporter
{
    /// <summary>
    /// Writer and reader meet only through these numbers, so each must stay distinct and keep its
    /// value type: a Vector2 for the position, an int for the owner, bools for the rest.
    /// </summary>
    public const byte PositionKey = 0;
    public const byte IsAliveKey = 1;
    public const byte IsAssignedKey = 2;
    public const byte IsActiveKey = 3;
    public const byte OwnerCharacterIdKey = 4;
    public const byte IsBeingAssignedKey = 5;

    private Vector2 _prevPosition;
    private bool _prevIsAlive;
    private bool _prevIsAssigned;
    private bool _prevIsActive;
    private int _prevOwnerCharacterId;
    private bool _prevIsBeingAssigned;

    public override EntityParam? GenerateInfo(bool isFullSync)
    {
        var item = (GameModifierItem)Entity;
        // May be null at this point; it goes by reference through each call below, so a call can
        // create it or add to it.
        var param = base.GenerateInfo(isFullSync);
        ApplyData(isFullSync, PositionKey, ref _prevPosition, item.Position, ref param);
        ApplyData(isFullSync, IsAliveKey, ref _prevIsAlive, item.IsAlive, ref param);
        ApplyData(isFullSync, IsAssignedKey, ref _prevIsAssigned, item.IsAssigned, ref param);
        ApplyData(isFullSync, IsActiveKey, ref _prevIsActive, item.IsActive, ref param);
        ApplyData(isFullSync, OwnerCharacterIdKey, ref _prevOwnerCharacterId, item.OwnerCharacterId, ref param);
        ApplyData(isFullSync, IsBeingAssignedKey, ref _prevIsBeingAssigned, item.IsBeingAssigned, ref param);
        return param;
    }
}

/// <summary>Applies an item's replicated state on a client.</summary>
public sealed class GameModifierItemSynchronizer : IEntitySynchronizer
{
    private GameModifierItem _item = null!;

    public void Init(IEntity entity) => _item = (GameModifierItem)entity;

    public void UpdateInfo(EntityParam entityParam, long timestamp)
    {
        // The current value serves as the fallback, so a key absent from the message leaves its
        // property unchanged.
        _item.Position = entityParam.GetProperty(GameModifierItemReporter.PositionKey, _item.Position);
        _item.IsAlive = entityParam.GetProperty(GameModifierItemReporter.IsAliveKey, _item.IsAlive);
        _item.IsAssigned = entityParam.GetProperty(GameModifierItemReporter.IsAssignedKey, _item.IsAssigned);
        _item.IsActive = entityParam.GetProperty(GameModifierItemReporter.IsActiveKey, _item.IsActive);
        _item.OwnerCharacterId = entityParam.GetProperty(GameModifierItemReporter.OwnerCharacterIdKey, _item.OwnerCharacterId);
        _item.IsBeingAssigned = entityParam.GetProperty(GameModifierItemReporter.IsBeingAssignedKey, _item.IsBeingAssigned);
    }
}
