using Vek.Core.Geometry;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;

namespace Vek.Engine.Drawing;

/// <summary>
/// A soft blob shadow under a moving object, offset further the higher the object is. All blob shadows are batched into one draw call.
/// </summary>
public sealed class GroundShadow : Renderer
{
    private const int Queue = 2400;

    private static readonly Color Tint = Color.Hex("#2B1A21").WithAlpha(0.6f);
    private static readonly Lazy<Mesh> Patch = new(BuildPatch);
    private static readonly Lazy<Material> Shade = new(() => new Material("layer") { Name = "shadow", Queue = Queue, Color = Tint });

    public GroundShadow() => SharedMaterial = Shade.Value;

    /// <summary>Width and length of the object that casts the shadow.</summary>
    public Vector2 Size { get; set; } = new(1f, 1f);

    /// <summary>Height of the object, which sets the shadow's offset while it stands on the ground.</summary>
    public float Height { get; set; } = 1f;

    /// <summary>The y coordinate of the surface that receives the shadow.</summary>
    public float GroundHeight { get; set; }

    public override Bounds Bounds => Place.Apply(Patch.Value.Bounds);

    private WorldMatrix Place
    {
        get
        {
            var (at, sun) = (Transform.Position, SceneLight.Current.SunDirection);
            var shift = (at.y - GroundHeight + Height * 0.7f) / MathF.Max(0.2f, sun.y);
            var scale = Transform.Scale;
            return WorldMatrix.Of(
                new Vector3(at.x - sun.x * shift, GroundHeight, at.z - sun.z * shift),
                Quaternion.Euler(0f, Transform.EulerAngles.y, 0f),
                new Vector3(Size.x * scale.x, 1f, Size.y * scale.z));
        }
    }

    internal override void Collect(DrawList list) => list.Add(Patch.Value, DrawnMaterial!, Place, SortingOrder);

    /// <summary>Builds a unit-sized patch that is opaque in the middle and fades out smoothly, a little past its edge.</summary>
    private static Mesh BuildPatch()
    {
        ReadOnlySpan<(float Size, float Corner, float Strength)> steps =
            [(0.8f, 0.14f, 1f), (1f, 0.28f, 0.66f), (1.2f, 0.44f, 0.2f), (1.42f, 0.62f, 0f)];
        var mesh = new MeshBuilder();
        var inner = Rounded(steps[0].Size, steps[0].Corner);
        for (var i = 0; i < inner.Count; i++)
            mesh.Triangle(Corner(Vector2.Zero, 1f), Corner(inner[i], 1f), Corner(inner[i + 1], 1f));

        for (var step = 1; step < steps.Length; step++)
        {
            var (near, far) = (steps[step - 1].Strength, steps[step].Strength);
            var outer = Rounded(steps[step].Size, steps[step].Corner);
            for (var i = 0; i < inner.Count; i++)
                mesh.Quad(Corner(inner[i], near), Corner(outer[i], far), Corner(outer[i + 1], far), Corner(inner[i + 1], near));

            inner = outer;
        }

        return mesh.Build("shadow");

        static Vertex Corner(Vector2 at, float strength) => new(new Vector3(at.x, 0f, at.y), Vector3.Up, Color.White.WithAlpha(strength));
    }

    /// <summary>A square with round corners.</summary>
    private static Outline Rounded(float size, float radius)
    {
        const int pieces = 4;
        var line = new Vector2[4 * (pieces + 1)];
        for (var i = 0; i < line.Length; i++)
        {
            var corner = i / (pieces + 1);
            var (sin, cos) = MathF.SinCos((corner + i % (pieces + 1) / (float)pieces) * MathF.PI * 0.5f);
            var middle = new Vector2(corner < 2 ? 1f : -1f, corner is 0 or 3 ? 1f : -1f) * (size * 0.5f - radius);
            line[i] = middle + new Vector2(sin, cos) * radius;
        }

        return new Outline(line);
    }
}
