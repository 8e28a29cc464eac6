using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives to the nearest hide point and succeeds there.</summary>
public sealed class MoveToHidingArea(IBotEnvironment botEnvironment) : PatrolPosition(botEnvironment)
{
    protected override Vector2 ObjectivePosition => Map.GetHidingPosition(Self.Position);

    protected override bool HasObjective() => true;

    protected override Vector2 GenerateMovePosition() => ObjectivePosition;
}
