using Vek.Core.Geometry;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;

namespace Vek.Engine.Drawing;

/// <summary>
/// A soft shadow on the ground below something that moves. All of them go out in one call; the higher the thing is, the farther its shadow
/// lies from it.
/// </summary>
public sealed class GroundShadow : Renderer
{
    private const int Queue = 2400;

    private static readonly Color Tint = Color.Hex("#2B1A21").WithAlpha(0.6f);
    private static readonly Lazy<Mesh> Patch = new(BuildPatch);
    private static readonly Lazy<Material> Shade = new(() => new Material("layer") { Name = "shadow", Queue = Queue, Color = Tint });

    public GroundShadow() => SharedMaterial = Shade.Value;

    /// <summary>Width and length of the thing.</summary>
    public Vector2 Size { get; set; } = new(1f, 1f);

    /// <summary>How tall it is: where its shadow lies when it stands on the ground.</summary>
    public float Height { get; set; } = 1f;

    /// <summary>The height of the floor that catches it.</summary>
    public float GroundHeight { get; set; }

    public override Bounds Bounds => Place.Apply(Patch.Value.Bounds);

    private Placement Place
    {
        get
        {
            var (at, sun) = (Transform.Position, SceneLight.Current.SunDirection);
            var shift = (at.y - GroundHeight + Height * 0.7f) / MathF.Max(0.2f, sun.y);
            var scale = Transform.Scale;
            return Placement.Of(
                new Vector3(at.x - sun.x * shift, GroundHeight, at.z - sun.z * shift),
                Quaternion.Euler(0f, Transform.EulerAngles.y, 0f),
                new Vector3(Size.x * scale.x, 1f, Size.y * scale.z));
        }
    }

    internal override void Collect(DrawList list) => list.Add(Patch.Value, DrawnMaterial!, Place, SortingOrder);

    /// <summary>One unit wide and long; solid in the middle, gone a little outside.</summary>
    private static Mesh BuildPatch()
    {
        var mesh = new MeshBuilder();
        var (inner, outer) = (Outline.Rectangle(new Vector2(0.86f, 0.86f), 0.2f), Outline.Rectangle(new Vector2(1.36f, 1.36f), 0.42f));
        for (var i = 0; i < inner.Count; i++)
        {
            mesh.Triangle(Corner(Vector2.Zero, 1f), Corner(inner[i], 1f), Corner(inner[i + 1], 1f));
            mesh.Quad(Corner(inner[i], 1f), Corner(outer[i], 0f), Corner(outer[i + 1], 0f), Corner(inner[i + 1], 1f));
        }

        return mesh.Build("shadow");

        static Vertex Corner(Vector2 at, float strength) => new(new Vector3(at.x, 0f, at.y), Vector3.Up, Color.White.WithAlpha(strength));
    }
}
