/*
 * Renders small scenes in a window of 320 by 180 and compares single pixels of the saved picture.
 * The constructor opens the window and adds a white camera at the origin, so white means that
 * nothing was drawn. Most tests put up walls with Cover, painted by Flat or a material under test,
 * call Draw, and look at points left, right and above the middle. In the picture y counts
 * downwards, so the pixel at 160, 40 lies above the middle at 160, 90.
 */
using SkiaSharp;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Scenes;
using Vek.Engine.UI;
using Vek.Testing;
using Vector4 = System.Numerics.Vector4;
using Vertex = Vek.Engine.Meshes.Vertex;

namespace Vek.Engine.Tests.Drawing;

/// <summary>Opens a real window and checks the rendered pixels.</summary>
public sealed class ScreenshotTests : IDisposable
{
    /// <summary>
    /// Color.Hex("#00FF00") matches SKColors.Lime in the checks below; SKColors.Green is a darker
    /// colour.
    /// </summary>
    private static readonly Color Red = Color.Hex("#FF0000");
    private static readonly Color Green = Color.Hex("#00FF00");
    private static readonly Color Blue = Color.Hex("#0000FF");

    /// <summary>
    /// The name is unique per test, and Dispose deletes the file. A test that draws several times
    /// overwrites it.
    /// </summary>
    private readonly string _file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.png");
    private readonly WindowedHost _host;

    public ScreenshotTests()
    {
        VirtualScreen.ForThisProcess();
        _host = new WindowedHost(new WindowOptions { Width = 320, Height = 180, FrameCap = 0 });
        new SceneObject("camera").Add(new Camera { Background = Color.White });
    }

    public void Dispose()
    {
        _host.Dispose();
        File.Delete(_file);
    }

    [Fact]
    public void The_frame_is_not_mirrored_and_near_objects_hide_far_ones()
    {
        Cover(new Vector3(-3f, -1f, 10f), new Vector3(-1f, 1f, 10f), Flat(Red));
        Cover(new Vector3(1f, -1f, 10f), new Vector3(3f, 1f, 10f), Flat(Blue));
        Cover(new Vector3(-3f, 1.2f, 10f), new Vector3(3f, 3f, 10f), Flat(Green));
        // The black wall fills the gap between the others and is added last, so the result depends
        // on depth and not on the order of drawing.
        Cover(new Vector3(-3f, -3f, 20f), new Vector3(3f, 3f, 20f), Flat(Color.Black)); // behind all of them

        using var screenshot = Draw();

        Assert.Equal(SKColors.Red, screenshot.GetPixel(110, 90));
        Assert.Equal(SKColors.Blue, screenshot.GetPixel(210, 90));
        Assert.Equal(SKColors.Lime, screenshot.GetPixel(160, 40));
        Assert.Equal(SKColors.Black, screenshot.GetPixel(160, 90));
        Assert.Equal(SKColors.White, screenshot.GetPixel(10, 90));
    }

    [Fact]
    public void A_camera_renders_to_a_texture_the_right_way_up()
    {
        var seen = new RenderTexture("seen", 64, 64) { AntiAliasing = 2 };
        // The second set stands 500 units aside, so that neither camera sees the walls meant for
        // the other.
        var there = new Vector3(500f, 0f, 0f);
        var camera = new SceneObject("picture camera").Add(new Camera { Target = seen, Background = Color.Clear, OrthographicHeight = 2f });
        camera.Transform.Position = there;
        // An orthographic height of 2 shows y from -1 to 1, and this wall reaches from 0 to 1. An
        // upside-down texture would put the red into the lower pixel.
        Cover(there + new Vector3(-1f, 0f, 5f), there + new Vector3(1f, 1f, 5f), Flat(Red)); // its upper half
        Cover(new Vector3(-3f, -3f, 10f), new Vector3(3f, 3f, 10f), new Material("picture") { MainTexture = seen });

        using var screenshot = Draw();

        Assert.Equal(SKColors.Red, screenshot.GetPixel(160, 60));
        Assert.Equal(SKColors.White, screenshot.GetPixel(160, 120)); // the lower half is see-through
    }

    [Fact]
    public void Bad_shaders_and_textures_render_in_an_error_colour_without_crashing()
    {
        // Three kinds of failure share one frame: a shader that does not compile, one that does
        // not exist, and a missing picture. For the picture the test asks only that something was
        // drawn over the white.
        Cover(
            new Vector3(-3f, -1f, 10f), new Vector3(-1f, 1f, 10f), new Material(Shader.FromText("broken", "#include \"scene\"\nnonsense")));
        Cover(new Vector3(1f, -1f, 10f), new Vector3(3f, 1f, 10f), new Material("no such shader"));
        Cover(
            new Vector3(-1f, 1.2f, 10f), new Vector3(1f, 3f, 10f), new Material("picture") { MainTexture = Texture.FromFile("none.png") });

        using var screenshot = Draw();

        Assert.Equal(new SKColor(255, 0, 204), screenshot.GetPixel(110, 90));
        Assert.Equal(new SKColor(255, 0, 204), screenshot.GetPixel(210, 90));
        Assert.NotEqual(SKColors.White, screenshot.GetPixel(155, 40));
    }

    [Fact]
    public void A_fading_mesh_shows_the_background_but_not_its_own_interior()
    {
        var paint = new Material("vehicle");
        paint.SetFloat("_Transparency", 0.5f);
        var body = new MeshBuilder();
        foreach (var depth in (ReadOnlySpan<float>)[12f, 10f]) // the far side is drawn first and must not shine through
            body.Quad(
                new Vector3(-3f, -1f, depth), new Vector3(-3f, 1f, depth), new Vector3(3f, 1f, depth), new Vector3(3f, -1f, depth),
                Color.Black);

        new SceneObject("body").Add(new MeshRenderer { Mesh = body.Build("body"), SharedMaterial = paint });

        using var screenshot = Draw();

        // Black at half transparency over white gives 255 / 2, about 128, while two layers would
        // give about 64 and fall outside the range.
        Assert.InRange(screenshot.GetPixel(160, 90).Red, 120, 136); // half white; through two layers it would be a quarter
    }

    [Fact]
    public void Every_glow_renders_and_so_does_what_is_drawn_after_it()
    {
        // The black wall takes away the white background, on which added light could not be seen.
        // Red of 40 or more must therefore come from the glow.
        Cover(new Vector3(-9f, -9f, 20f), new Vector3(9f, 9f, 20f), Flat(Color.Black));
        Cover(new Vector3(-3f, -1f, 10f), new Vector3(-1f, 1f, 10f), new Material("glow"));
        Cover(new Vector3(1f, -1f, 10f), new Vector3(3f, 1f, 10f), new Material("glow"));
        // The high queue puts this layer after both glows, so a drawing state left behind by them
        // would spoil its pure green.
        Cover(new Vector3(-1f, 1.2f, 10f), new Vector3(1f, 3f, 10f), new Material("layer") { Queue = 3800, Color = Green });

        using var screenshot = Draw();

        Assert.InRange(screenshot.GetPixel(110, 90).Red, 40, 255);
        Assert.InRange(screenshot.GetPixel(210, 90).Red, 40, 255);
        Assert.Equal(SKColors.Lime, screenshot.GetPixel(160, 40));
    }

    [Fact]
    public void UI_particles_render_on_top_of_the_UI()
    {
        var canvas = Canvas.Create("canvas_ui");
        new SceneObject("panel", canvas.Transform).Add(new Image { Color = Blue }).Rect.Stretch();
        var spark = new SceneObject("spark", canvas.Transform).Add(new ParticleSystem
        {
            PlaysAtOnce = false, Burst = 1, StartSpeed = 0f, StartSize = 300f, StartColor = Red, SharedMaterial = new Material("puff"),
        });
        // The position is set before Play, and the one particle has no speed, so it stays there.
        // Canvas y counts upwards: 45 from the bottom is row 135 of the picture.
        spark.Transform.Position = new Vector3(80f, 45f, 0f);
        spark.Play();

        using var screenshot = Draw();

        Assert.True(screenshot.GetPixel(80, 135) is { Red: > 150, Blue: < 60 });
        // The spark reaches 150 from its centre and this point is about 184 away, so the panel
        // must show here unchanged.
        Assert.Equal(SKColors.Blue, screenshot.GetPixel(240, 45));
    }

    [Fact]
    public void A_screenshot_waits_for_images_that_are_still_being_generated()
    {
        var sprite = Sprite.FromTexture("slow", new Vector2(1f, 1f), () =>
        {
            // The delay keeps the texture unfinished when the first frame is drawn. A picture
            // taken without waiting would show something other than red.
            Thread.Sleep(300);
            return Texture.FromPixels("slow", 1, 1, [255, 0, 0, 255]);
        });
        new SceneObject("image", Canvas.Create("canvas_ui").Transform).Add(new Image { Sprite = sprite }).Rect.Stretch();

        using var screenshot = Draw();

        Assert.Equal(SKColors.Red, screenshot.GetPixel(160, 90));
    }

    [Fact]
    public void A_reused_frame_follows_every_change_of_the_scene()
    {
        var (camera, paint) = (Camera.Main!, Flat(Red));
        camera.ReusesUnchangedFrame = true;
        // The steps build on each other, and each one changes the scene by another route:
        // material, object, camera, mesh data and visibility. The wall moves down by 2 and leaves
        // the pixel white, then the camera follows by 2 and brings it back in blue.
        var wall = Cover(new Vector3(-3f, 1.2f, 10f), new Vector3(3f, 3f, 10f), paint);
        (Action Change, SKColor Expected)[] steps =
        [
            (() => { }, SKColors.Red),
            (() => paint.SetColor("_TintColor", Blue), SKColors.Blue),
            (() => wall.Transform.Position = Vector3.Up * -2f, SKColors.White),
            (() => camera.Transform.Position = Vector3.Up * -2f, SKColors.Blue),
            (() => wall.Mesh!.Fill([.. wall.Mesh.Vertices.ToArray().Select(Blackened)], wall.Mesh.Indices.ToArray()), SKColors.Black),
            (() => wall.IsEnabled = false, SKColors.White),
        ];

        foreach (var (change, expected) in steps)
        {
            change();
            // This frame and the first one in Draw make two, so the one in the picture is the
            // third.
            _host.StepOnce(0.02f); // the third frame is the first reused one
            using var screenshot = Draw();
            Assert.Equal(expected, screenshot.GetPixel(160, 40));
        }

        static Vertex Blackened(Vertex vertex) => new(vertex.Position, vertex.Normal, new Color(0f, 0f, 0f));
    }

    [Fact]
    public void Objects_show_their_part_of_a_lightmap()
    {
        var lightmap = Texture.FromPixels("baked", 2, 1, [255, 0, 0, 255, 0, 0, 255, 255]);
        // The walls use index 1, the second entry here, which assumes that the list was empty
        // before.
        EngineScenes.Active.Lightmaps.AddRange([Texture.White, lightmap]);
        foreach (var (x, offset) in ((float, float)[])[(-2f, 0f), (2f, 0.5f)])
        {
            // A scale of 0 sends the whole wall to one point of the lightmap. The offsets 0.25 and
            // 0.75 are the middles of its two pixels, red and blue.
            var wall = Cover(new Vector3(x - 1f, -1f, 10f), new Vector3(x + 1f, 1f, 10f), new Material("lightmapped"));
            (wall.LightmapIndex, wall.LightmapScaleOffset) = (1, new Vector4(0f, 0f, offset + 0.25f, 0.5f));
        }

        using var screenshot = Draw();

        Assert.Equal((SKColors.Red, SKColors.Blue), (screenshot.GetPixel(110, 90), screenshot.GetPixel(210, 90)));
    }

    [Fact]
    public void A_vehicle_shows_its_side_also_while_it_flashes()
    {
        foreach (var (x, side) in ((float, Color)[])[(-2f, Red), (2f, Blue)])
        {
            var paint = new Material("vehicle") { MainTexture = Texture.White };
            paint.SetColor("_SideColor", side.WithAlpha(0.8f));
            paint.SetKeyword("JUMP", true);
            paint.SetFloat("_TintModifier", 3.5f);
            // Both vehicles get the same orange flash, which pulls them towards red. The blue one
            // must still have 60 more blue than red, so the side has to outweigh the flash.
            paint.SetColor("_TintColor", Color.Hex("#EE6300"));
            Cover(new Vector3(x - 1f, -1f, 10f), new Vector3(x + 1f, 1f, 10f), paint);
        }

        using var screenshot = Draw();

        var (red, blue) = (screenshot.GetPixel(110, 90), screenshot.GetPixel(210, 90));
        Assert.True(red.Red > red.Blue + 60 && blue.Blue > blue.Red + 60, $"{red} {blue}");
    }

    [Fact]
    public void Shaders_move_as_evenly_after_months_as_at_the_start()
    {
        // One text serves both stages: the part under VERTEX places the corners, the other writes
        // the cycle into the red channel.
        const string text = """
            #include "scene"
            #ifdef VERTEX
            void main() { gl_Position = onScreen(toWorld(vertexPosition)); }
            #else
            out vec4 result;
            void main() { result = vec4(cycle(0.5), 0.0, 0.0, 1.0); }
            #endif
            """;
        Cover(new Vector3(-3f, -1f, 10f), new Vector3(3f, 1f, 10f), new Material(Shader.FromText("reddening", text)));
        // At 10,000,000 s a float can only count whole seconds, so a shader fed with such a time
        // would jump instead of moving evenly.
        foreach (var seconds in (ReadOnlySpan<float>)[0.3f, 40_000f, 10_000_000f])
        {
            _host.StepOnce(seconds);
            using var screenshot = Draw();
            // A frame of 0.02 s moves red by 0.02 × 0.5 × 255 = 2.55, more than the tolerance of
            // 1, so the picture must match the last frame that Draw ran.
            Assert.Equal(FrameTime.Elapsed * 0.5 % 1 * 255, screenshot.GetPixel(160, 90).Red, 1.0);
        }
    }

    private static Material Flat(Color color)
    {
        var paint = new Material("baked");
        paint.SetColor("_TintColor", color);
        return paint;
    }

    /// <summary>Adds a wall that faces the camera.</summary>
    private static MeshRenderer Cover(Vector3 min, Vector3 max, Material material)
    {
        // The wall is flat at min.z, and max.z is not read. The texture coordinates start at the
        // lower left, which the test of the right way up relies on.
        var wall = new Mesh("wall",
            [Corner(min.x, min.y, 0f, 0f), Corner(min.x, max.y, 0f, 1f), Corner(max.x, max.y, 1f, 1f), Corner(max.x, min.y, 1f, 0f)],
            [0, 1, 2, 0, 2, 3]);
        return new SceneObject("wall").Add(new MeshRenderer { Mesh = wall, SharedMaterial = material });

        Vertex Corner(float x, float y, float u, float v) =>
            new(new Vector3(x, y, min.z), new Vector3(0f, 0f, -1f), Color.White, new Vector2(u, v));
    }

    private SKBitmap Draw()
    {
        _host.StepOnce(0.02f);
        _host.SaveScreenshot(_file);
        // The picture is read only after this second frame, so a call to Draw moves the scene on
        // by 0.04 s.
        _host.StepOnce(0.02f);
        return SKBitmap.Decode(_file);
    }
}
