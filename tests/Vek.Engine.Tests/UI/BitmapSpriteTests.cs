using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Engine.UI;

namespace Vek.Engine.Tests.UI;

public sealed class BitmapSpriteTests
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

    private static void AddWall(MeshBuilder mesh, float bottom, float top, float z, Color color) =>
        mesh.Quad(new Vector3(0f, bottom, z), new Vector3(0f, top, z), new Vector3(2f, top, z), new Vector3(2f, bottom, z), color);
}
