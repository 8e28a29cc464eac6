using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.World;

/// <summary>Computes the path of a shot that bounces off obstacles.</summary>
public static class RicochetPathEvaluator
{
    private const int MaxBounces = RicochetBulletConfig.MaxRicochetTimes + 1; // the last one ends the shot

    /// <summary>
    /// Returns the start, each bounce point, and the end if it is reached. The path stops at the third bounce. Circular obstacles don't
    /// deflect it.
    /// </summary>
    public static List<Vector2> GetPath(Vector2 from, Vector2 direction, float range, FixtureSystem fixtureSystem)
    {
        if (direction.IsZero)
            Log.Error("Direction is zero");

        List<Vector2> path = [from];
        Fixture? bouncedOff = null; // the next segment starts on its surface
        for (var bounces = 0; bounces < MaxBounces; bounces++)
        {
            var end = from + direction * range;
            Vector2? hit = null;
            var normal = Vector2.Zero;
            fixtureSystem.RayCast(from, end, Fixture.Type.Obstacle, (fixture, intersection) =>
            {
                if (fixture == bouncedOff || fixture.Owner is Obstacle { Config.IgnoreShooting: true })
                    return FixtureSystem.Result.Continue;

                if (fixture.Shape.ShapeType == ShapeType.Circle || !fixture.Shape.GetNormal(intersection, out normal))
                {
                    Log.Error("Cannot get normal vector");
                    return FixtureSystem.Result.Continue;
                }

                bouncedOff = fixture;
                hit = intersection;
                return FixtureSystem.Result.Stop;
            });
            path.Add(hit ?? end);
            if (hit is not { } bounce)
                break;

            range -= Vector2.Distance(from, bounce);
            direction = normal.Rotated(Vector2.SignedAngle(-direction, normal));
            from = bounce;
        }

        return path;
    }
}
