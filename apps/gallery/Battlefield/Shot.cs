/*
 * Moves a shell across the battlefield as a reusable object. Create builds it switched off, Fire
 * places it, gives it a material and switches it on, and OnUpdate carries it forward until it
 * meets a collider or has flown too far. Both outcomes go through End, which switches the object
 * off and hands it back to the Battle, ready for another Fire. The streak mesh is built on first
 * use and shared between shots.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Grimtread.Gallery.Battlefield;

/// <summary>A shell on its way. It waits switched off until somebody fires it.</summary>
public sealed class Shot : Component
{
    private const float Speed = 20f;
    private const float Range = 22f;

    private static readonly Lazy<Mesh> Streak = new(BuildStreak);

    private MeshRenderer _renderer = null!;
    private float _flown;

    public required Battle Battle { get; init; }

    public static Shot Create(Battle battle)
    {
        var shot = new SceneObject("shot");
        shot.SetActive(false);
        var made = shot.Add(new Shot { Battle = battle });
        made._renderer = shot.Add(new MeshRenderer { Mesh = Streak.Value });
        return made;
    }

    public void Fire(Vector3 from, Vector3 direction, Material light)
    {
        _flown = 0f;
        _renderer.SharedMaterial = light;
        Transform.SetPositionAndRotation(from, Quaternion.LookRotation(direction));
        Object.SetActive(true);
    }

    protected override void OnUpdate()
    {
        var way = Speed * FrameTime.Delta;
        // The ray is as long as this frame's step, so a shell can't jump over a thin collider. At
        // 0.05 s a frame, the step is 20 * 0.05 = 1 unit.
        if (PhysicsSpace.RayCast(Transform.Position, Transform.Forward, out var hit, length: way))
        {
            Transform.Position = hit.Point;
            // A collider with no Fighter found through its parents, such as an obstacle, takes no
            // hit but still stops the shell.
            hit.Collider.Object.InParents<Fighter>()?.TakeHit();
            Battle.Effects.Hit.Show(hit.Point, Transform.Rotation);
            End();
            return;
        }

        Transform.Position += Transform.Forward * way;
        _flown += way;
        if (_flown > Range)
            End();
    }

    private void End()
    {
        Object.SetActive(false);
        Battle.Return(this);
    }

    /// <summary>A white-hot head and a coloured tail that fades, lying flat so that it is seen from above.</summary>
    private static Mesh BuildStreak()
    {
        var mesh = new MeshBuilder();
        Strip(0.15f, 2.3f, 0f);
        Strip(0.08f, 1.1f, 1f);
        return mesh.Build("streak");

        void Strip(float half, float length, float heat)
        {
            var (left, right, tip) = (new Vector3(-half, 0f, 0f), new Vector3(half, 0f, 0f), new Vector3(0f, 0f, half * 2f));
            // The tail's far corner has opacity 0 and the other two have 1, so blending across the
            // triangle makes the fade.
            mesh.Triangle(Corner(new Vector3(0f, 0f, -length), heat, 0f), Corner(left, heat), Corner(right, heat));
            mesh.Triangle(Corner(left, heat), Corner(tip, heat), Corner(right, heat));
        }

        static Vertex Corner(Vector3 at, float heat, float opacity = 1f) =>
            new(at, Vector3.Up, Color.White.WithAlpha(opacity), default, new Vector2(heat, 0f));
    }
}
