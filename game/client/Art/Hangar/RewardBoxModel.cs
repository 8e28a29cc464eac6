using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Hangar;

/// <summary>The meshes of the crate in which a new vehicle arrives. The origin of each mesh is its hinge.</summary>
public static class RewardBoxModel
{
    public const float HalfWidth = 1.25f;
    public const float Height = 1.7f;

    private const float Thickness = 0.1f;

    // An alpha of 0 tells the vehicle shader that a surface keeps its own colour under any skin.
    private static readonly Color Plank = Color.Hex("#7F9458").WithAlpha(0f);
    private static readonly Color Frame = Color.Hex("#46526A").WithAlpha(0f);
    private static readonly Color Strap = Color.Hex("#FFC21A").WithAlpha(0f);

    /// <summary>One side, facing +z.</summary>
    public static Mesh Wall { get; } = BuildWall();

    public static Mesh Lid { get; } = BuildLid();

    private static Mesh BuildWall()
    {
        const int planks = 4;
        const float plankHeight = Height / planks;
        var wall = new MeshBuilder();
        for (var i = 0; i < planks; i++)
        {
            var (bottom, top) = (i * plankHeight, (i + 1) * plankHeight - 0.01f);
            var color = Solids.Shade(Plank, i % 2 == 0 ? 1f : 0.9f);
            wall.Box(new Vector3(-HalfWidth, bottom, -Thickness), new Vector3(HalfWidth, top, 0f), color, 0.03f);
        }

        foreach (var x in (ReadOnlySpan<float>)[-HalfWidth - 0.05f, HalfWidth - 0.17f])
            wall.Box(new Vector3(x, 0f, -Thickness), new Vector3(x + 0.22f, Height, 0.06f), Frame, 0.03f);
        wall.Box(new Vector3(-HalfWidth, 0f, -Thickness), new Vector3(HalfWidth, 0.18f, 0.05f), Frame, 0.03f);
        wall.Box(new Vector3(-0.18f, 0.18f, -0.02f), new Vector3(0.18f, Height, 0.04f), Strap, 0.02f);
        return wall.Build("reward box wall");
    }

    private static Mesh BuildLid()
    {
        const float half = HalfWidth + 0.1f;
        var lid = new MeshBuilder();
        lid.Box(new Vector3(-half, 0f, -half), new Vector3(half, 0.22f, half), Frame, 0.04f);
        const int planks = 6;
        const float width = (half - 0.12f) * 2f / planks;
        for (var i = 0; i < planks; i++)
        {
            var left = 0.12f - half + i * width;
            var color = Solids.Shade(Plank, i % 2 == 0 ? 1f : 0.88f);
            lid.Box(new Vector3(left, 0.12f, 0.12f - half), new Vector3(left + width - 0.02f, 0.25f, half - 0.12f), color, 0.03f);
        }

        lid.Box(new Vector3(-0.18f, 0f, -half - 0.03f), new Vector3(0.18f, 0.27f, half + 0.03f), Strap, 0.02f);
        lid.Box(new Vector3(-half - 0.03f, 0f, -0.18f), new Vector3(half + 0.03f, 0.28f, 0.18f), Strap, 0.02f);
        return lid.Build("reward box lid");
    }
}
