using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Materials;

/// <summary>How a surface is drawn: a shader, the values it is fed with, and a place in the drawing order.</summary>
public sealed class Material : ShaderValues
{
    private static readonly ValueName ColorName = "_Color";
    private static readonly ValueName MainTextureName = "_MainTex";
    private static readonly ValueName MainTextureOffsetName = "_MainTexOffset";

    /// <param name="shader">The name of a file in content/shaders, without its ending.</param>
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

    /// <summary>Higher numbers are drawn later. The shader gives the first one.</summary>
    public int Queue { get; set; }

    /// <summary>True for one object's own material, which goes with that object.</summary>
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

    /// <summary>Moves the main texture over the surface; 1 is its whole width or height.</summary>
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

    /// <summary>It keeps its values but is not drawn any more.</summary>
    public void Destroy() => IsDestroyed = true;

    public override string ToString() => Name;
}
