using Vek.Simulation.Obstacles;
using Vek.Core.Geometry;
using Vek.Simulation.Client;
using Vek.Simulation.World;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Casts shots against the simulation's obstacles. Obstacles that shots pass through are skipped.</summary>
public static class LineOfFire
{
    private static Vector2? _hit; // lets the ray handler be static, so that a cast allocates nothing

    /// <summary>Returns the first point on the segment where an obstacle stops shots, or null.</summary>
    public static Vector2? FindObstacle(Vector2 from, Vector2 to)
    {
        _hit = null;
        GameplayManager.Instance.FixtureSystem.RayCast(from, to, Fixture.Type.Obstacle, OnIntersection);
        return _hit;
    }

    private static FixtureSystem.Result OnIntersection(Fixture fixture, Vector2 point)
    {
        if (fixture.Owner is Obstacle { Config.IgnoreShooting: true })
            return FixtureSystem.Result.Continue;

        _hit = point;
        return FixtureSystem.Result.Stop;
    }
}
