/*
 * Shuffles its own copy of the map's scout points and takes the first one in the safe area, so
 * each read of the objective may give a different point.
 */
using Vek.Core.Chance;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives toward a random scout point in the safe area.</summary>
public sealed class BattleRoyaleRetreat(IBotEnvironment botEnvironment) : PatrolPosition(botEnvironment)
{
    private readonly List<Vector2> _scoutPoints = [.. botEnvironment.MapProvider.GetScoutPoints()];

    protected override Vector2 ObjectivePosition
    {
        get
        {
            _scoutPoints.Shuffle();
            foreach (var point in _scoutPoints)
            {
                if (Objects.IsInSafeArea(point))
                    return point;
            }

            // Reached when no scout point is in the safe area.
            return Map.GetAdvancePoints() is [var first, ..] ? first : Self.Position;
        }
    }

    protected override bool HasObjective() => true;
}
