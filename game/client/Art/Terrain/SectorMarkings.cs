/*
 * Turns the sectors of a map config into scene objects that show who owns them. Add makes one root
 * per sector, brings its vertices into clockwise order, insets them and builds both the dashed
 * border and the glow from that one outline. The meshes are white and their materials carry the
 * colour, so a colorizer component with the sector's id and renderer can recolour them without a
 * rebuild. Flags work differently: they get one finished banner for each allegiance.
 */
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Battle;
using Vertex = Vek.Engine.Meshes.Vertex;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Builds the markings that show a sector's owner: a dashed border, a glow inside it, and a flag at its control point.</summary>
internal static class SectorMarkings
{
    /// <summary>
    /// Measured inwards from the sector's edge, the border covers 0.3 to 0.5 and the glow 0.3 to
    /// 1.9, so neighbouring sectors' markings don't touch.
    /// </summary>
    private const float BorderInset = 0.3f;
    private const float BorderWidth = 0.2f;
    private const float DashPeriod = 1.8f;
    private const float GlowWidth = 1.6f;
    private const float GlowOpacity = 0.3f;
    private const float PoleHeight = 4.2f;

    private static readonly Color NeutralBorder = Theme.TextStrong.WithAlpha(0.35f);

    public static void Add(Transform parent, MapConfig config)
    {
        var sectors = new SceneObject("sectors", parent);
        sectors.Add(new SectorVisibility());
        foreach (var sector in config.Sectors)
        {
            var root = new SceneObject($"sector {sector.SectorId}", sectors.Transform);
            // The order of corners comes first, since insetting and the outward directions of
            // sides depend on it.
            var outline = Clockwise(sector.Vertices).Inset(BorderInset);
            root.Add(new SectorBorderColorizer
            {
                SectorId = sector.SectorId,
                NeutralColor = NeutralBorder,
                Renderers = [AddMarking(root, BuildBorder(outline), "_Tint", NeutralBorder)],
            });
            root.Add(new SectorEnvironmentColorizer
            {
                SectorId = sector.SectorId,
                NeutralColor = Theme.TextStrong.WithAlpha(0f),
                Renderers = [AddMarking(root, BuildGlow(outline), "_TintColor", Theme.TextStrong.WithAlpha(0f))],
            });
            // A sector without a control point of the same id, or a config without any control
            // points, gets no flag.
            if (config.ControlPoints?.Find(point => point.Id == sector.SectorId) is { } point)
                AddFlag(root, point);
        }
    }

    private static Outline Clockwise(Vector2[] corners)
    {
        // Shoelace sum, negative for clockwise corners: (0,0), (0,1), (1,1), (1,0) gives -2 and is
        // kept, while the reverse order gives 2 and is turned round.
        var doubleArea = corners.Select((corner, i) => (corner, next: corners[(i + 1) % corners.Length]))
            .Sum(edge => edge.corner.x * edge.next.y - edge.next.x * edge.corner.y);
        return new Outline(doubleArea < 0f ? corners : [.. corners.Reverse()]);
    }

    private static MeshRenderer AddMarking(SceneObject sector, Mesh mesh, string colorProperty, Color color)
    {
        var material = new Material("sector");
        material.SetColor(colorProperty, color);
        return new SceneObject(mesh.Name, sector.Transform).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material });
    }

    private static Mesh BuildBorder(Outline outline)
    {
        var mesh = new MeshBuilder();
        for (var side = 0; side < outline.Count; side++)
        {
            var (start, along) = (outline[side].ToVector3(), (outline[side + 1] - outline[side]).ToVector3());
            var inward = outline.Outwards(side).ToVector3() * -BorderWidth;
            // Rounds down so that whole dashes fill the side: 10 units give 5 periods of 2. A side
            // shorter than one period still gets a single dash.
            var dashes = Math.Max(1, (int)(along.Length / DashPeriod));
            for (var i = 0; i < dashes; i++)
            {
                // A dash takes the middle 70% of its period, here 1.4 of 2, leaving half a gap at
                // either end so that dashes don't run into each other at corners.
                var (from, to) = (start + along * ((i + 0.15f) / dashes), start + along * ((i + 0.85f) / dashes));
                mesh.Quad(from, to, to + inward, from + inward, Color.White);
            }
        }

        return mesh.Build("border");
    }

    private static Mesh BuildGlow(Outline outer)
    {
        // The quads pair corner i of both outlines, so the inset must keep the number and order of
        // corners.
        var (mesh, inner) = (new MeshBuilder(), outer.Inset(GlowWidth));
        for (var i = 0; i < outer.Count; i++)
            mesh.Quad(At(outer[i], GlowOpacity), At(outer[i + 1], GlowOpacity), At(inner[i + 1], 0f), At(inner[i], 0f));

        return mesh.Build("glow");

        static Vertex At(Vector2 point, float opacity) => new(point.ToVector3(), Vector3.Up, Color.White.WithAlpha(opacity));
    }

    private static void AddFlag(SceneObject sector, MapConfig.ControlPoint point)
    {
        var mast = new SceneObject("flag", sector.Transform);
        // Stands 0.3 outside the control point's circle on its diagonal: a radius of 3 puts the
        // mast about 2.33 along both axes.
        mast.Transform.Position = (point.Position + new Vector2(1f, 1f).Normalized * (point.Radius + 0.3f)).ToVector3();
        mast.Add(new SectorFlagColorizer
        {
            SectorId = point.Id,
            ObjectNeutral = Banner(Theme.TextStrong),
            ObjectAlly = Banner(Theme.Ally),
            ObjectEnemy = Banner(Theme.Enemy),
        });

        SceneObject Banner(Color cloth)
        {
            var mesh = new MeshBuilder();
            mesh.Tube(Vector3.Zero, Vector3.Up * PoleHeight, 0.08f, 5, SceneryColors.Iron);
            // The panels turn 16, -16 and 16 degrees, and the middle one starts 0.16 back, about
            // where the first one ends, so the cloth reads as one zigzag. They are 0.64 wide at
            // steps of 0.58 to close the seams.
            for (var fold = 0; fold < 3; fold++)
            {
                using (mesh.At(
                    new Vector3(fold * 0.58f, PoleHeight - 0.75f, fold % 2 * -0.16f), Quaternion.Euler(25f, fold % 2 * -32f + 16f, 0f)))
                    mesh.Box(new Vector3(0f, -0.6f, -0.04f), new Vector3(0.64f, 0.6f, 0.04f), cloth, 0.02f);
            }

            var banner = new SceneObject("banner", mast.Transform);
            banner.Add(new MeshRenderer { Mesh = mesh.Build("flag"), SharedMaterial = new Material("solid") });
            return banner;
        }
    }
}
