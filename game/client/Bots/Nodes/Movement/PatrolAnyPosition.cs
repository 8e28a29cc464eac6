using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Patrols around a position chosen at random from a fixed list. Fails when the list is empty.</summary>
public abstract class PatrolAnyPosition(IBotEnvironment botEnvironment, IReadOnlyList<Vector2> positions) : PatrolPosition(botEnvironment)
{
    protected override Vector2 ObjectivePosition => positions[Random.Instance.Range(0, positions.Count)];

    protected override bool HasObjective() => positions.Count > 0;
}
