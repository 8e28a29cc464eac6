using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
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
    private const int Directions = 16;
    private const float SampleStep = 0.25f;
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
    /// Returns where something of this radius lands that is thrown at <paramref name="aimPoint"/>: there, or on the nearest free ground. If
    /// that is out of range, it lands right in front of the thrower.
    /// </summary>
    /// <param name="validateWithRadar">Whether bases count as obstacles too.</param>
    public Vector2 ValidatePointWithImpassables(
        Vector2 aimPoint, Vector2 startPoint, float radius, float maxRange, bool validateWithRadar)
    {
        if (!IsBlocked(aimPoint, radius, validateWithRadar))
            return aimPoint;

        var landing = ValidatePoint(aimPoint, startPoint, radius, validateWithRadar);
        var isTooFar = Vector2.SqrDistance(startPoint, landing) > maxRange * maxRange * 2.25f;
        return landing == aimPoint || isTooFar ? startPoint + (aimPoint - startPoint).Normalized * FallbackDistance : landing;
    }

    /// <summary>
    /// Returns the nearest free point around <paramref name="from"/> that isn't farther away than <paramref name="to"/>, or
    /// <paramref name="from"/> if there is none. Of several, it is the one on the side of <paramref name="to"/>.
    /// </summary>
    private Vector2 ValidatePoint(Vector2 from, Vector2 to, float radius, bool validateWithRadar)
    {
        var (direction, maxDistance) = ((to - from).Normalized, Vector2.Distance(from, to));
        for (var distance = SampleStep; distance <= maxDistance; distance += SampleStep)
        {
            for (var i = 0; i < Directions; i++)
            {
                // Alternately to the left and to the right, until the last one points away.
                var way = direction.Rotated((i % 2 == 0 ? i : -i - 1) * (180f / Directions));
                var point = from + way * distance;
                if (IsBlocked(point, radius, validateWithRadar))
                    continue;

                // Half a radius past the first free point: right at a wall it would look as if it were inside.
                var clear = point + way * (radius / 2);
                return IsBlocked(clear, radius, validateWithRadar) ? point : clear;
            }
        }

        return from;
    }

    private bool IsBlocked(Vector2 point, float radius, bool validateWithRadar) =>
        !IsFree(point, radius) || (validateWithRadar && IsIntersectWithRadar(point, radius));
}
