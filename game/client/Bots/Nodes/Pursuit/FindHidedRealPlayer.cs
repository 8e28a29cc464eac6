/*
 * Tracks an enemy that may be unseen but must be in the safe area, and drives to reachable points
 * 2 to 15 away from it, or to the enemy's position if three attempts find none.
 */
using Grimtread.Client.Bots.Nodes.Movement;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>Searches around the nearest enemy in the safe area, visible or not.</summary>
public sealed class FindHidedRealPlayer : PatrolPosition
{
    private readonly PursuitTarget _target;

    public FindHidedRealPlayer(IBotEnvironment botEnvironment) : base(botEnvironment)
    {
        SearchRadius = new(2, 15);
        _target = new PursuitTarget(botEnvironment, enemy => Objects.IsInSafeArea(enemy.Position), onlyVisible: false);
    }

    protected override Vector2 ObjectivePosition => _target.Position;

    /// <summary>
    /// Refreshes the target, so it has to run before Position is read.
    /// </summary>
    protected override bool HasObjective() => _target.Refresh();

    protected override Vector2 GenerateMovePosition() => FindReachablePointOrObjective("pursuit enemy");
}
