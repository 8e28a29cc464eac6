using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Vek.Engine.Tests.Materials;

public sealed class MaterialTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Each_object_fades_its_own_material_copy_which_is_destroyed_with_it()
    {
        var paint = new Material("vehicle");
        var (first, second) = (Show(paint), Show(paint));

        var own = first.Material!;
        own.SetFloat("_Transparency", 0.6f);

        Assert.Same(own, first.Material);
        Assert.Equal(0.6f, first.DrawnMaterial!.GetFloat("_Transparency"));
        Assert.Equal(1f, second.DrawnMaterial!.GetFloat("_Transparency"));
        Assert.Equal(1f, paint.GetFloat("_Transparency"));

        first.Object.Destroy();
        _host.Step();
        Assert.True(own.IsDestroyed);
        Assert.False(paint.IsDestroyed);
    }

    [Fact]
    public void Every_property_reads_back_even_if_no_shader_declares_it()
    {
        var material = new Material("vehicle");
        Assert.True(material.Has("_Transparency"));
        Assert.False(material.Has("_Tint"));
        Assert.Equal(0f, material.GetFloat("_Tint"));

        var tint = Color.Hex("#EE6300");
        material.SetColor("_Tint", tint);
        material.SetKeyword("JUMP", true);
        material.MainTextureOffset = new Vector2(7.25f, -1f);
        var copy = material.Copy();
        material.SetKeyword("JUMP", false);

        Assert.Equal(tint, copy.GetColor("_Tint"));
        Assert.True(copy.IsKeywordOn("JUMP"));
        Assert.False(material.IsKeywordOn("JUMP"));
        Assert.Equal(new Vector2(7.25f, -1f), copy.MainTextureOffset);

        ShaderValues.Global.SetVector("_HeroPosition", new System.Numerics.Vector4(1f, 0f, 2f, 6f));
        Assert.Equal(6f, ShaderValues.Global.GetVector("_HeroPosition").W);
    }

    /// <summary>The material properties that the game sets by name, and the defaults that it expects.</summary>
    [Theory]
    [InlineData("vehicle", "_Transparency", 1f)]
    [InlineData("vehicle", "_TintModifier", 1f)]
    [InlineData("lobby_vehicle", "_Alpha", 1f)]
    [InlineData("lobby_vehicle", "_TransitionFactor", 0f)]
    [InlineData("wreck", "_DissolveState", 1f)]
    [InlineData("foliage", "_Opacity", 1f)]
    [InlineData("capture_ring", "_FillRatio", 0f)]
    [InlineData("zone", "_Fill", 0f)]
    [InlineData("zone", "_Rim", 0f)]
    [InlineData("aim_line", "_Fill", 1f)]
    [InlineData("aim_cone", "_Angle", 0.1f)]
    [InlineData("aim_arc", "_ArcAmplitude", 0f)]
    public void Shaders_declare_their_properties_with_defaults(string shader, string value, float resting)
    {
        var material = new Material(shader);
        Assert.Equal(shader, material.Shader.Name);
        Assert.True(material.Has(value));
        Assert.Equal(resting, material.GetFloat(value));
    }

    [Fact]
    public void An_image_file_is_loaded_bottom_row_first()
    {
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.png");
        using (var bitmap = new SkiaSharp.SKBitmap(1, 2))
        {
            bitmap.SetPixel(0, 0, SkiaSharp.SKColors.Red);
            bitmap.SetPixel(0, 1, SkiaSharp.SKColors.Blue);
            using var stream = File.Create(file);
            bitmap.Encode(stream, SkiaSharp.SKEncodedImageFormat.Png, 100);
        }

        var texture = Texture.FromFile(file);
        File.Delete(file);

        Assert.Equal(Color.Hex("#0000FF"), texture.PixelAt(0, 0));
        Assert.Equal(Color.Hex("#FF0000"), texture.PixelAt(0, 1));
        Assert.Same(Texture.Missing, Texture.FromFile(file));
    }

    private static MeshRenderer Show(Material material) => new SceneObject("shown").Add(new MeshRenderer { SharedMaterial = material });
}
