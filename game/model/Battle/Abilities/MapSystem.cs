using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Abilities;

/// <summary>
/// Decides where on the map something may stand: vehicles that drive, spawn or leap, and what abilities place. It moves the landing points
/// of abilities to free ground.
/// </summary>
public sealed class MapSystem : IGameWorldSystem
{
    private const int Samples = 20;
    private const float SampleStep = 0.05f;
    private const float FallbackDistance = 0.001f;

    // Reused, because every reported position is checked.
    private readonly Circle _area = new(Vector2.Zero, 0);

    private GameWorld _world = null!;
    private BattleInfoSystem _battle = null!;

    public void Init(GameWorld gameWorld) => (_world, _battle) = (gameWorld, gameWorld.GetSystem<BattleInfoSystem>()!);

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    /// <summary>Whether something of this radius may stand at a position: inside the map's border and in no obstacle.</summary>
    public bool IsFree(Vector2 position, float radius) => IsInsideBorder(position) && !IsIntersectWithImpassibles(position, radius);

    /// <summary>Whether a position lies on the map. A world without a battle has no border.</summary>
    public bool IsInsideBorder(Vector2 position) =>
        _battle.MapConfig?.WorldBoundary is not { width: > 0 } border || border.Contains(position);

    /// <summary>Whether a circle overlaps an obstacle or lies inside one.</summary>
    public bool IsIntersectWithImpassibles(Vector2 position, float radius)
    {
        (_area.CenterPosition, _area.Radius) = (position, radius);
        return _world.FixtureSystem.IsOccupied(_area, Fixture.Type.Obstacle);
    }

    public bool IsIntersectWithRadar(Vector2 position, float radius)
    {
        var isFound = false;
        _world.FixtureSystem.Scan(new Circle(position, radius), Fixture.Type.Character, fixture =>
        {
            isFound = fixture.Owner is Character { CharacterType: CharacterType.Radar };
            return isFound ? FixtureSystem.Result.Stop : FixtureSystem.Result.Continue;
        });
        return isFound;
    }

    /// <summary>
    /// Returns the first free sample point from <paramref name="from"/> towards <paramref name="to"/> (exclusive), or
    /// <paramref name="from"/> if there is none.
    /// </summary>
    public Vector2 ValidatePoint(Vector2 from, Vector2 to, float radius, bool validateWithRadar)
    {
        for (var i = 0; i < Samples; i++)
        {
            var point = Vector2.Lerp(from, to, i * SampleStep);
            if (!IsBlocked(point, radius, validateWithRadar))
                return point;
        }

        return from;
    }

    /// <summary>
    /// Returns a free landing point for something of this radius that is thrown at <paramref name="aimPoint"/>; at worst, right in front of
    /// the thrower.
    /// </summary>
    /// <param name="validateWithRadar">Whether bases count as obstacles too.</param>
    public Vector2 ValidatePointWithImpassables(
        Vector2 aimPoint, Vector2 startPoint, float radius, float maxRange, bool validateWithRadar)
    {
        if (!IsBlocked(aimPoint, radius, validateWithRadar))
            return aimPoint;

        var middle = Vector2.Lerp(startPoint, aimPoint, 0.5f);
        var coarse = FindWayOut(startPoint);
        var fine = FindWayOut(middle);
        var coarseDistance = Vector2.Distance(coarse, aimPoint);
        var fineDistance = Vector2.Distance(fine, aimPoint);
        var landing = coarseDistance != 0 && (coarseDistance < fineDistance || fineDistance == 0) ? coarse : fine;

        var isTooFar = Vector2.SqrDistance(startPoint, landing) > maxRange * maxRange * 2.25f;
        return isTooFar || IsBlocked(landing, radius, validateWithRadar)
            ? startPoint + (aimPoint - startPoint).Normalized * FallbackDistance
            : landing;

        // Half a radius past the first free point: right at a wall it would look as if it were inside.
        Vector2 FindWayOut(Vector2 toward)
        {
            var point = ValidatePoint(aimPoint, toward, radius, validateWithRadar);
            return radius.IsZero() ? point : point + (point - aimPoint).Normalized * (radius / 2);
        }
    }

    private bool IsBlocked(Vector2 point, float radius, bool validateWithRadar) =>
        !IsFree(point, radius) || (validateWithRadar && IsIntersectWithRadar(point, radius));
}
