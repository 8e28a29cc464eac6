/*
 * Draws a vehicle's picture in software from its shared model. Create returns a sprite whose
 * delegate fetches the model and calls Render, which poses a soft shadow, the body and the tracks
 * alike and hands them to the rasterizer with one shading function each. Those functions work out
 * light, paint and track links for each point, from the normal, colour and texture coordinates.
 */
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.UI;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The image of a vehicle on cards and in lists, rendered from its model when it is first needed.</summary>
public static class VehiclePortrait
{
    private const int Width = 640;
    private const int Height = 416;
    /// <summary>
    /// Belt coordinates measure distance along the track, so one link is 1 / 4.5, or about 0.22
    /// units long.
    /// </summary>
    private const float LinksPerUnit = 4.5f;

    private static readonly Quaternion Pose = Quaternion.Euler(-12f, 0f, 0f) * Quaternion.Euler(0f, 118f, 0f);

    private static readonly SceneLight Light = new()
    {
        SunDirection = new Vector3(-0.3f, 0.72f, -0.62f).Normalized,
        Sun = new Color(0.92f, 0.8f, 0.6f),
        Sky = new Color(0.56f, 0.61f, 0.74f),
        Ground = new Color(0.42f, 0.41f, 0.5f),
    };

    /// <summary>
    /// The model is looked up inside the delegate, so a vehicle without one throws there. The
    /// picture shows the first paint in the list.
    /// </summary>
    public static Sprite Create(VehicleConfig.Identifier vehicle) =>
        Sprite.FromTexture(vehicle.ToString(), new Vector2(Width, Height), () => Render(VehicleModels.Get(vehicle), Skins.All[0].Texture));

    private static Texture Render(VehicleModel model, Texture skin)
    {
        var (shadow, body, tracks) = (new MeshBuilder(), new MeshBuilder(), new MeshBuilder());
        // The unit disc becomes an ellipse of 0.64 times the vehicle's size, where half would just
        // reach its edges, so the soft border shows around it.
        using (shadow.At(Vector3.Zero, Pose, new Vector3(model.Size.x, 1f, model.Size.y) * 0.64f))
        {
            var rim = Outline.Circle(1f, 24);
            for (var i = 0; i < rim.Count; i++)
                shadow.Triangle(ShadowVertex(Vector2.Zero), ShadowVertex(rim[i]), ShadowVertex(rim[i + 1]));
        }

        using (body.At(Vector3.Zero, Pose))
            model.AddBody(body);
        using (tracks.At(Vector3.Zero, Pose))
            model.AddTracks(tracks);

        // The colour's alpha says how much of the skin shows: at 0 the part keeps its plain
        // colour, and at 1 it is fully multiplied by the skin.
        return MeshRasterizer.Render(
            model.Name, Width, Height, (shadow.Build("shadow"), ShadeShadow), (tracks.Build("tracks"), ShadeTrack),
            (body.Build("body"), (normal, color, uv) => ShadeBody(normal, color * Color.Lerp(Color.White, Sample(skin, uv), color.A))));
    }

    private static Vertex ShadowVertex(Vector2 point) => new(point.ToVector3(), Vector3.Up, Color.White, point);

    /// <summary>Returns the colour of a repeating texture between its four nearest pixels.</summary>
    private static Color Sample(Texture skin, Vector2 uv)
    {
        // Pixel centres lie at halves, hence the shift. With a width of 4, uv.x = 0 gives x = -0.5
        // and left = -1, so pixels 3 and 0 are mixed equally. Floor is needed because a plain cast
        // would round -0.5 up to 0.
        var (x, y) = (uv.x * skin.Width - 0.5f, uv.y * skin.Height - 0.5f);
        var (left, bottom) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        return Color.Lerp(Row(bottom), Row(bottom + 1), y - bottom);

        Color Row(int row) => Color.Lerp(Pixel(left, row), Pixel(left + 1, row), x - left);

        Color Pixel(int column, int row) => skin.PixelAt(Wrapped(column, skin.Width), Wrapped(row, skin.Height));

        // The remainder of a negative number is negative in C#, so the size is added: -1 with size
        // 4 gives 3.
        static int Wrapped(int value, int size) => (value % size + size) % size;
    }

    /// <summary>
    /// The coordinates hold the point on the unit disc, so their length is 0 in the middle and 1 at
    /// the rim. Opacity stays at 0.7 up to about 0.71 and then falls to 0.
    /// </summary>
    private static Color ShadeShadow(Vector3 normal, Color color, Vector2 uv) =>
        Solids.Shade(Theme.PanelDeep, 0.4f).WithAlpha(0.7f * MathOperations.Clamp01((1f - uv.Length) * 3.5f));

    /// <summary>
    /// The cosine is above -0.4 for about 63% of each link, which is drawn bright; the rest is the
    /// dark gap.
    /// </summary>
    private static Color ShadeTrack(Vector3 normal, Color color, Vector2 uv) =>
        ShadeBody(normal, Solids.Shade(color, MathF.Cos(uv.x * LinksPerUnit * MathF.Tau) > -0.4f ? 1.25f : 0.5f));

    /// <summary>A cool rim light keeps dark edges apart from the dark panels behind them.</summary>
    private static Color ShadeBody(Vector3 normal, Color paint)
    {
        // The normals are already posed, so z points along the view. Cubing keeps the rim light to
        // the edges: its share is 0.25 at z = 0 but only 0.03 at z = 0.5. Alpha is reset to 1
        // because in the paint it meant skin, not opacity.
        var grazing = 1f - MathF.Abs(normal.z);
        return Color.Lerp(Light.On(paint, normal), Theme.TextQuiet, 0.25f * grazing * grazing * grazing).WithAlpha(1f);
    }
}
