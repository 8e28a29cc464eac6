using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Materials;

/// <summary>A shader with its uniform values and render queue.</summary>
public sealed class Material : ShaderValues
{
    private static readonly ValueName ColorName = "_Color";
    private static readonly ValueName MainTextureName = "_MainTex";
    private static readonly ValueName MainTextureOffsetName = "_MainTexOffset";

    /// <param name="shader">The name of a file in content/shaders, without the extension.</param>
    public Material(string shader)
        : this(Shader.Find(shader))
    {
    }

    public Material(Shader shader)
    {
        Name = shader.Name;
        Shader = shader;
        Queue = shader.Queue;
        foreach (var value in shader.OwnValues)
        {
            if (value.IsTexture)
                SetTexture(value.Name, null);
            else
                SetVector(value.Name, value.Default);
        }
    }

    private Material(Material original)
    {
        Name = original.Name;
        Shader = original.Shader;
        Queue = original.Queue;
        IsCopy = true;
        CopyFrom(original);
    }

    public string Name { get; set; }

    public Shader Shader { get; }

    /// <summary>The render queue: higher is drawn later. Defaults to the shader's.</summary>
    public int Queue { get; set; }

    /// <summary>True for a material made by <see cref="Copy"/>, such as a renderer's own, which is destroyed with that renderer.</summary>
    public bool IsCopy { get; }

    public bool IsDestroyed { get; private set; }

    public Color Color
    {
        get => GetColor(ColorName);
        set => SetColor(ColorName, value);
    }

    public Texture? MainTexture
    {
        get => GetTexture(MainTextureName);
        set => SetTexture(MainTextureName, value);
    }

    /// <summary>UV offset of the main texture; 1 is its whole width or height.</summary>
    public Vector2 MainTextureOffset
    {
        get
        {
            var value = GetVector(MainTextureOffsetName);
            return new Vector2(value.X, value.Y);
        }
        set => SetVector(MainTextureOffsetName, new System.Numerics.Vector4(value.x, value.y, 0f, 0f));
    }

    public Material Copy() => new(this);

    /// <summary>Marks the material as destroyed: it keeps its values but is no longer rendered.</summary>
    public void Destroy() => IsDestroyed = true;

    public override string ToString() => Name;
}
