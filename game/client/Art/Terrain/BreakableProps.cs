using Grimtread.Client.Art.Props;
using Grimtread.Client.Battle.MapObjects.Destroyables;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Lines a map's roads with short runs of fence that splinter when a vehicle drives through them.</summary>
internal static class BreakableProps
{
    private const float SectionLength = 2.2f;
    private const float AreaPerRun = 450f;
    private const float MinRunDistance = 11f;
    private const float Clearance = 2.5f;

    private static readonly Lazy<Mesh> Section = new(() =>
    {
        var mesh = new MeshBuilder();
        PropModels.Fence(mesh, SectionLength, seed: 3);
        return mesh.Build("fence");
    });

    public static void Add(Transform parent, MapLayout map)
    {
        var (wood, splinters) = (new Material("solid"), new Material("puff"));
        var random = new SeededRandom(41);
        var runs = new List<Vector2>();
        var wanted = map.Bounds.width * map.Bounds.height / AreaPerRun;
        for (var attempt = 0; attempt < 1500 && runs.Count < wanted; attempt++)
        {
            var point = map.RandomPoint(random, -4f);
            if (MathF.Abs(map.DistanceToLane(point) - MapLayout.LaneHalfWidth - 0.6f) > 0.4f || !IsOpen(map, point)
                || runs.Exists(run => (run - point).Length < MinRunDistance))
                continue;

            runs.Add(point);
            var along = AlongLane(map, point);
            foreach (var offset in (ReadOnlySpan<float>)[-0.5f, 0.5f])
                AddSection(parent, point + along * (offset * SectionLength * 1.08f), along, wood, splinters);
        }
    }

    private static bool IsOpen(MapLayout map, Vector2 point) =>
        map.DistanceToObstacle(point) > Clearance
        && map.DistanceToForest(point) > Clearance
        && map.Config.SpawnPoints.TrueForAll(spawn => (new Vector2(spawn.X, spawn.Y) - point).Length > 2f * Clearance)
        && map.Config.ControlPoints?.Exists(circle => (circle.Position - point).Length < circle.Radius + Clearance) != true;

    private static Vector2 AlongLane(MapLayout map, Vector2 point)
    {
        var distance = map.DistanceToLane(point);
        var away = new Vector2(map.DistanceToLane(point + Vector2.Right * 0.1f), map.DistanceToLane(point + Vector2.Up * 0.1f));
        return (away - Vector2.One * distance).Normalized.PerpendicularClockwise();
    }

    private static void AddSection(Transform parent, Vector2 point, Vector2 along, Material wood, Material splinters)
    {
        var section = new SceneObject("fence", parent);
        section.Transform.Position = point.ToVector3();
        section.Transform.Forward = along.PerpendicularCounterClockwise().ToVector3();
        var burst = new SceneObject("splinters", section.Transform);
        burst.SetActive(false);
        burst.Add(CreateSplinters(splinters));
        section.Add(new DestroyableBehaviour
        {
            Collider = section.Add(new BoxCollider { Size = new Vector3(SectionLength, 2f, 0.3f), IsTrigger = true }),
            MeshRenderer = section.Add(new MeshRenderer { Mesh = Section.Value, SharedMaterial = wood }),
            ParticleEffect = burst,
            Audio = DestroyableBehaviour.AudioType.Wood,
        });
    }

    private static ParticleSystem CreateSplinters(Material material) => new()
    {
        SharedMaterial = material,
        Emitter = new Emitter { Position = Vector3.Up * 0.5f, Scale = new Vector3(SectionLength, 0.6f, 0.2f), Angle = 180f },
        Burst = 12,
        Duration = 0f,
        StartColor = SceneryColors.Plank,
        StartSize = new(0.2f, 0.4f),
        EndSize = 0.4f,
        StartSpeed = new(2f, 6f),
        StartLifetime = new(0.35f, 0.6f),
        Gravity = 12f,
    };
}
