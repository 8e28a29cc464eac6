/*
 * Stores the collectable's position on entry and drives straight to it; without a collectable the
 * node fails. Subclasses change what is collected by overriding GetCollectable.
 */
using Grimtread.Client.Bots.Nodes.Movement;
using Vek.Core.Geometry;
using Vek.Simulation.Collectables;

namespace Grimtread.Client.Bots.Nodes.Objectives;

/// <summary>Drives to the position that the nearest collectable had when the node was entered.</summary>
public class TakeResource : PatrolPositionWithStop
{
    private Vector2? _targetPosition;

    /// <summary>
    /// The move point is the item itself, so this radius serves only the point chosen near the bot
    /// after an enemy ahead has stopped it.
    /// </summary>
    public TakeResource(IBotEnvironment botEnvironment) : base(botEnvironment, delayAfterStop: 0) => SearchRadius = new(0, 1);

    protected override Vector2 ObjectivePosition => _targetPosition!.Value;

    public override void OnEnter()
    {
        _targetPosition = GetCollectable()?.Position;
        base.OnEnter();
    }

    public override void OnExit()
    {
        base.OnExit();
        _targetPosition = null;
    }

    protected override bool HasObjective() => _targetPosition != null;

    protected override Vector2 GenerateMovePosition() => ObjectivePosition;

    protected virtual CollectableItem? GetCollectable() => Objects.GetNearestResource();
}
