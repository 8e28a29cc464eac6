/*
 * Flies a shell straight ahead until it hits something or has gone its range, then hands it back
 * to the battle. Create makes it switched off, Fire places it and switches it on, OnUpdate moves
 * it, and End switches it off and returns it. The same object can be fired again, so Fire must set
 * whatever the last flight changed.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Vek.Engine.Shown.Battlefield;

/// <summary>A shell on its way. It waits switched off until somebody fires it.</summary>
public sealed class Shot : Component
{
    private const float Speed = 26f;
    private const float Range = 17f;

    /// <summary>
    /// Built at the first use and shared by the shots, as its shape does not depend on them.
    /// </summary>
    private static readonly Lazy<Mesh> Streak = new(BuildStreak);

    private MeshRenderer _renderer = null!;
    private float _flown;

    public required Battle Battle { get; init; }

    public static Shot Create(Battle battle)
    {
        var shot = new SceneObject("shot");
        // Switched off before the components are added, so that it does not fly before Fire.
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
        // The ray is as long as the step of this frame, so a fast shell cannot jump over a thin
        // collider between two frames.
        if (PhysicsSpace.RayCast(Transform.Position, Transform.Forward, out var hit, length: way))
        {
            Transform.Position = hit.Point;
            // Things without a Fighter above them, such as a wall, stop the shell and take no
            // damage.
            hit.Collider.Object.InParents<Fighter>()?.TakeHit(0.07f);
            Battle.Effects.Hit.Show(hit.Point, Transform.Rotation);
            End();
            return;
        }

        Transform.Position += Transform.Forward * way;
        _flown += way;
        // Tested after the step, so the flight can exceed 17 by up to one step: at 60 frames a
        // second it ends after 40 steps, at about 17.3.
        if (_flown > Range)
            End();
    }

    private void End()
    {
        Object.SetActive(false);
        Battle.Return(this);
    }

    /// <summary>A bright head with a tail that fades, lying flat so that it is seen from above.</summary>
    private static Mesh BuildStreak()
    {
        var mesh = new MeshBuilder();
        var (tail, heart) = (new Vector3(0f, 0f, -1.5f), Color.White);
        Strip(0.13f, Color.White.WithAlpha(0.85f));
        Strip(0.055f, heart);
        return mesh.Build("streak");

        void Strip(float half, Color color)
        {
            // The tip lies three half-widths ahead: 0.39 for the wide strip and 0.165 for the
            // narrow one, while both share the tail at -1.5.
            var (left, right, tip) = (new Vector3(-half, 0f, 0f), new Vector3(half, 0f, 0f), new Vector3(0f, 0f, half * 3f));
            // Both triangles turn the same way round; swapping two corners would make one face
            // down.
            mesh.Triangle(Corner(tail, color.WithAlpha(0f)), Corner(left, color), Corner(right, color));
            mesh.Triangle(Corner(left, color), Corner(tip, color), Corner(right, color));
        }

        static Vertex Corner(Vector3 at, Color color) => new(at, Vector3.Up, color);
    }
}
