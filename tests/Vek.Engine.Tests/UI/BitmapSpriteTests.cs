using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.UI;
using Vek.Engine.UI.Rendering;
using Vek.Testing;

namespace Vek.Engine.Tests.UI;

public sealed class BitmapSpriteTests : UIFixture
{
    private static readonly Color Red = new(1f, 0f, 0f);
    private static readonly Color Blue = new(0f, 0f, 1f);

    [Fact]
    public void A_sprite_of_rasterized_meshes_is_upright_and_shows_the_nearest_front_faces()
    {
        var mesh = new MeshBuilder();
        AddWall(mesh, bottom: 1f, top: 2f, z: 0f, Red);
        AddWall(mesh, bottom: 0f, top: 2f, z: 1f, Blue);
        mesh.Triangle(new Vector3(0f, 0f, -1f), new Vector3(2f, 0f, -1f), new Vector3(1f, 2f, -1f), Color.White); // faces away

        var sprite = Sprite.FromTexture(
            "walls", new Vector2(64f, 32f), () => MeshRasterizer.Render("walls", 64, 32, (mesh.Build("walls"), (_, color, _) => color)));
        Assert.Equal((Red, Blue, Color.Clear), (sprite.PixelAt(32, 24), sprite.PixelAt(32, 8), sprite.PixelAt(4, 16)));
    }

    [Fact]
    public void An_image_that_is_still_being_generated_holds_up_no_frame_and_appears_when_it_is_ready()
    {
        using var generation = new ManualResetEventSlim();
        var sprite = Sprite.FromTexture("slow", new Vector2(8f, 8f), () =>
        {
            generation.Wait(SlowMachine.Timeout);
            return new Texture("slow", 8, 8);
        });
        Box(Canvas.Rect, 0f, 0f, 8f, 8f).Object.Add(new Image { Sprite = sprite });
        using var geometry = new UIGeometry();
        geometry.Make();
        var early = geometry.Quads.Vertices.Length;
        generation.Set();
        Assert.True(SpinWait.SpinUntil(sprite.TryPrepare, SlowMachine.Timeout));
        geometry.Make();

        Assert.Equal((0, 4), (early, geometry.Quads.Vertices.Length));
    }

    [Fact]
    public void An_image_is_rasterized_when_it_comes_into_view()
    {
        var sprite = Sprite.FromTexture("hidden", new Vector2(8f, 8f), () => new Texture("hidden", 8, 8));
        sprite.Preload();
        using var geometry = new UIGeometry();
        geometry.Make();
        geometry.Atlas.TakeChanges(out _, out _, out _);
        var box = Box(Canvas.Rect, -100f, 0f, 8f, 8f);
        box.Object.Add(new Image { Sprite = sprite });
        geometry.Make();
        Assert.False(geometry.Atlas.TakeChanges(out _, out _, out _));

        box.AnchoredPosition = Vector2.Zero;
        geometry.Make();
        Assert.True(geometry.Atlas.TakeChanges(out _, out _, out _));
    }

    [Fact]
    public void Large_images_leave_the_atlas_small_and_are_freed_when_they_are_not_shown_any_more()
    {
        var window = Box(Canvas.Rect, 0f, 0f, 1000f, 1000f);
        for (var i = 0; i < 5; i++)
        {
            const string Svg = """<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path d="M0 0h9v9z"/></svg>""";
            Box(window, 0f, 0f, 1000f, 1000f).Object.Add(new Image { Sprite = Sprite.FromSvg($"large {i}", Svg) });
        }

        using var geometry = new UIGeometry();
        var size = geometry.Atlas.Size;
        geometry.Make();
        var textures = geometry.Quads.Batches.Select(batch => batch.Texture).OfType<Texture>().ToArray();
        Assert.Equal((5, size), (textures.Length, geometry.Atlas.Size));

        window.Object.SetActive(false);
        Host.StepOnce(1000f);
        geometry.Make();
        Assert.All(textures, texture => Assert.True(texture.IsDestroyed));
    }

    [Fact]
    public void High_and_narrow_images_leave_space_in_the_atlas_for_others()
    {
        const string Svg = """<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path d="M0 0h9v9z"/></svg>""";
        var sprite = Sprite.FromSvg("shared", Svg);
        foreach (var height in (int[])[300, 401, 535, 700])
            Box(Canvas.Rect, 0f, 0f, 20f, height).Object.Add(new Image { Sprite = sprite });
        for (var i = 0; i < 12; i++)
            Box(Canvas.Rect, 0f, 0f, 400f - i, 360f).Object.Add(new Image { Sprite = sprite });

        using var geometry = new UIGeometry();
        var size = geometry.Atlas.Size;
        geometry.Make();
        Assert.Equal(size, geometry.Atlas.Size);
    }

    [Fact]
    public void A_large_image_that_changes_its_size_leaves_no_texture_of_an_earlier_one()
    {
        const string Svg = """<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path d="M0 0h9v9z"/></svg>""";
        var box = Box(Canvas.Rect, 0f, 0f, 900f, 900f);
        box.Object.Add(new Image { Sprite = Sprite.FromSvg("growing", Svg) });
        using var geometry = new UIGeometry();
        var textures = new HashSet<Texture>();
        for (var size = 900; size < 1000; size += 10)
        {
            box.SizeDelta = new Vector2(size, size);
            for (var frame = 0; frame < 3; frame++)
            {
                Host.Step();
                geometry.Make();
                textures.UnionWith(geometry.Quads.Batches.Select(batch => batch.Texture).OfType<Texture>());
            }
        }

        Assert.Equal((10, 1), (textures.Count, textures.Count(texture => !texture.IsDestroyed)));
    }

    private static void AddWall(MeshBuilder mesh, float bottom, float top, float z, Color color) =>
        mesh.Quad(new Vector3(0f, bottom, z), new Vector3(0f, top, z), new Vector3(2f, top, z), new Vector3(2f, bottom, z), color);
}
