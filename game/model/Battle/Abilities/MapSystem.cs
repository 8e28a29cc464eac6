using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Abilities;

/// <summary>Keeps what an ability throws at a point out of the walls: it lands on free ground on the way back to the thrower.</summary>
public sealed class MapSystem : IGameWorldSystem
{
    private const int Samples = 20;
    private const float SampleStep = 0.05f;
    private const float FallbackDistance = 0.001f;

    private GameWorld _world = null!;

    public void Init(GameWorld gameWorld) => _world = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    public bool IsIntersectWithImpassibles(Vector2 position, float radius)
    {
        var isFound = false;
        _world.FixtureSystem.Scan(new Circle(position, radius), Fixture.Type.Obstacle, _ =>
        {
            isFound = true;
            return FixtureSystem.Result.Stop;
        });
        return isFound;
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

    /// <summary>The first free point on the way, or where it starts when there is none. The end of the way is not looked at.</summary>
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

    /// <summary>Where something of this radius lands that is thrown from the start at the aim: at worst right before the thrower.</summary>
    /// <param name="validateWithRadar">Bases are in the way, too.</param>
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

        // Half a radius farther than the first free point: right at a wall would look like in it.
        Vector2 FindWayOut(Vector2 toward)
        {
            var point = ValidatePoint(aimPoint, toward, radius, validateWithRadar);
            return radius.IsZero() ? point : point + (point - aimPoint).Normalized * (radius / 2);
        }
    }

    private bool IsBlocked(Vector2 point, float radius, bool validateWithRadar) =>
        IsIntersectWithImpassibles(point, radius) || (validateWithRadar && IsIntersectWithRadar(point, radius));
}
