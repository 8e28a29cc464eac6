/*
 * Picks one random point 7 to 15 away from the nearest enemy on entry and keeps it as the
 * objective until exit. The inherited patrol then drives to points around it.
 */
using Vek.Core.Collections;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives to the surroundings of the nearest enemy, visible or not.</summary>
public sealed class IOPatrol(IBotEnvironment botEnvironment) : PatrolPositionWithStop(botEnvironment, delayAfterStop: 1000)
{
    private static readonly Range<float> PatrolRange = new(7, 15);

    private Vector2? _targetPosition;

    protected override Vector2 ObjectivePosition => _targetPosition!.Value;

    public override void OnEnter()
    {
        // Without an enemy, the circle is drawn around the bot itself.
        var center = (Enemies.GetNearestEnemy(onlyVisible: false) ?? Self).Position;
        _targetPosition = BotEnvironment.RandomPatrolPointFromCircle(center, PatrolRange.Min, PatrolRange.Max);
        // The base generates the move position here, so the target must already be set.
        base.OnEnter();
    }

    public override void OnExit()
    {
        base.OnExit();
        _targetPosition = null;
    }

    protected override bool HasObjective() => _targetPosition != null;
}
