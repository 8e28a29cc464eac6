using System.Numerics;
using Vek.Core.Logging;
using Vek.Engine.Drawing;

namespace Vek.Engine.Materials;

/// <summary>The blend mode of a surface.</summary>
public enum Blend
{
    /// <summary>Opaque.</summary>
    None,

    /// <summary>Alpha blending.</summary>
    Alpha,

    /// <summary>Additive blending.</summary>
    Add,
}

/// <summary>The depth-test and depth-write mode of a surface.</summary>
public enum DepthUse
{
    /// <summary>Tests and writes depth.</summary>
    Write,

    /// <summary>Tests depth without writing it.</summary>
    Read,

    /// <summary>No depth test: always visible.</summary>
    Ignore,
}

/// <summary>
/// A shader from content/shaders: its GLSL source and its uniforms. A uniform declared in the file itself is per material; one from an
/// included file is global. Can be loaded without a window.
/// </summary>
public sealed class Shader
{
    internal const string Unknown = "unknown";

    private static readonly Dictionary<string, Shader> Known = [];

    private Shader(string name, ShaderSource source)
    {
        Name = name;
        Source = source;
        Programs = new ShaderProgram?[1 << source.Switches.Count];
    }

    public string Name { get; }

    /// <summary>The default render queue of its materials.</summary>
    public int Queue => Source.Queue;

    public Blend Blend => Source.Blend;

    public DepthUse Depth => Source.Depth;

    public bool IsTwoSided => Source.IsTwoSided;

    internal ShaderSource Source { get; }

    /// <summary>The per-material uniforms.</summary>
    internal IReadOnlyList<ShaderValue> OwnValues => Source.OwnValues;

    /// <summary>Returns a material's overall opacity, from 1 (opaque) to 0 (not rendered).</summary>
    internal float OpacityOf(Material material) => Source.Opacity is { } name ? material.GetFloat(name) : 1f;

    /// <summary>The compiled programs, one per keyword combination, created on first use.</summary>
    internal ShaderProgram?[] Programs { get; }

    /// <summary>Returns the shader with that file name. An unknown name is logged and gets the error shader.</summary>
    public static Shader Find(string name)
    {
        if (Known.TryGetValue(name, out var shader))
            return shader;

        if (ShaderFiles.Read(name) is { } text)
            return Known[name] = FromText(name, text);

        var known = string.Join(", ", ShaderFiles.Names);
        Log.Error($"shader :: there is no \"{name}\" in content/shaders; using the fallback shader. Known: {known}");
        return Known[name] = FromText(name, ShaderFiles.Read(Unknown)!);
    }

    /// <summary>Creates a shader from source text; it is compiled on first use.</summary>
    public static Shader FromText(string name, string text) => new(name, ShaderSource.Parse(name, text));

    public override string ToString() => Name;
}

/// <summary>A uniform that a shader declares, with its default value.</summary>
internal readonly record struct ShaderValue(ValueName Name, string Text, int Components, Vector4 Default)
{
    public bool IsTexture => Components == 0;
}
