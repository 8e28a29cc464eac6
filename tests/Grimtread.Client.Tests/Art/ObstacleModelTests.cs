/*
 * Builds rocks of three sizes under a hundred ids each and checks that their outline stays within
 * 0.3 of the collision circle.
 */
using Grimtread.Client.Art.Terrain;
using Vek.Core.Geometry;
using Vek.Engine.Meshes;
using Vek.Simulation.Obstacles;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Art;

public sealed class ObstacleModelTests
{
    [Theory]
    [InlineData(1.2f)]
    [InlineData(1.8f)]
    [InlineData(2.8f)]
    public void A_rock_is_solid_where_one_sees_it(float radius)
    {
        for (short id = 0; id < 100; id++)
        {
            var config = new ObstacleConfig { ObstacleId = id, ShapeType = ShapeType.Circle, CircleRadius = radius };
            var mesh = new MeshBuilder();
            ObstacleModels.Add(mesh, new MapObstacle(config, ObstacleLook.Rock), new MapTheme());
            var points = mesh.Build("rock").Vertices.ToArray().Select(vertex => vertex.Position.ToVector2());
            // The farthest point of each sector is the outline; points further in don't matter.
            var reaches = points.GroupBy(Sector).Select(sector => sector.Max(point => point.Length)).ToList();

            // Fewer sectors would mean a gap in the rock.
            Assert.Equal(12, reaches.Count);
            Assert.All(reaches, reach => Assert.InRange(reach, radius - 0.3f, radius + 0.3f));
        }

        // An angle of exactly pi gives 12, which the remainder turns into sector 0.
        static int Sector(Vector2 point) => (int)((MathF.Atan2(point.y, point.x) / MathF.Tau + 0.5f) * 12f) % 12;
    }
}
