using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Patrols around the nearest patrol point in the safe area.</summary>
public sealed class PatrolSafeZone(IBotEnvironment botEnvironment) : PatrolPosition(botEnvironment)
{
    protected override Vector2 ObjectivePosition => Map.GetPatrolPosition(Self.Position);

    protected override bool HasObjective() => true;
}
