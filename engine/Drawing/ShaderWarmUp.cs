using Vek.Engine.Hosting;
using Vek.Engine.Materials;

namespace Vek.Engine.Drawing;

/// <summary>
/// Draws once with each variant of every scene shader, one a frame. Drivers compile a shader at its first draw, which would otherwise
/// stall a battle at the first spawn, shot or explosion.
/// </summary>
public static class ShaderWarmUp
{
    private const string SceneInclude = "#include \"scene\"";

    public static void Install(WindowedHost host)
    {
        var target = new RenderTexture("shader warm-up", 1, 1);
        var variants = Variants().GetEnumerator();
        host.AddSystem(FramePhase.EndOfFrame, DrawNext);

        void DrawNext()
        {
            if (!variants.MoveNext())
                return;

            var (material, keyword) = variants.Current;
            if (keyword is not { } name || ShaderValues.Global.IsKeywordOn(name))
            {
                SceneDrawing.PaintAlone(target, material);
                return;
            }

            ShaderValues.Global.SetKeyword(name, true);
            SceneDrawing.PaintAlone(target, material);
            ShaderValues.Global.SetKeyword(name, false);
        }
    }

    private static IEnumerable<(Material Material, ValueName? Keyword)> Variants()
    {
        // A software renderer compiles the wrap mode, and whether the size is a power of two, into the shader.
        Texture[] textures = [new("tiling", 4, 4) { Wrap = TextureWrap.Repeat }, new("clamped", 3, 3)];
        foreach (var name in ShaderFiles.Names.Where(name => ShaderFiles.Read(name)!.Contains(SceneInclude)))
        {
            var shader = Shader.Find(name);
            var materials = shader.OwnValues.Any(value => value.IsTexture)
                ? textures.Select(texture => new Material(name) { MainTexture = texture })
                : [new Material(name)];
            foreach (var material in materials)
            {
                yield return (material, null);
                foreach (var keyword in shader.Source.Switches)
                    yield return (material, keyword);
            }
        }
    }
}
