using System.Numerics;
using Vek.Core.Logging;
using Vek.Engine.Drawing;

namespace Vek.Engine.Materials;

/// <summary>How a surface mixes with what lies behind it.</summary>
public enum Blend
{
    /// <summary>Covers it.</summary>
    None,

    /// <summary>Lets it through by opacity.</summary>
    Alpha,

    /// <summary>Adds its light to it.</summary>
    Add,
}

/// <summary>What a surface does with the depth that earlier things left behind.</summary>
public enum DepthUse
{
    /// <summary>Is hidden by nearer things and hides farther ones.</summary>
    Write,

    /// <summary>Is hidden by nearer things and hides nothing.</summary>
    Read,

    /// <summary>Is always seen.</summary>
    Ignore,
}

/// <summary>
/// One file of content/shaders: the code for the graphics card together with what materials may say to it. A value declared in the file
/// itself belongs to each material, a value from an included file is shared by the whole scene. Readable without a window.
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

    /// <summary>The place in the drawing order that its materials start with.</summary>
    public int Queue => Source.Queue;

    public Blend Blend => Source.Blend;

    public DepthUse Depth => Source.Depth;

    public bool IsTwoSided => Source.IsTwoSided;

    internal ShaderSource Source { get; }

    /// <summary>The values that each material holds for itself.</summary>
    internal IReadOnlyList<ShaderValue> OwnValues => Source.OwnValues;

    /// <summary>1 for a solid surface, 0 for one that isn't drawn at all.</summary>
    internal float OpacityOf(Material material) => Source.Opacity is { } name ? material.GetFloat(name) : 1f;

    /// <summary>Made by the renderer at the first drawing; one for each combination of switches.</summary>
    internal ShaderProgram?[] Programs { get; }

    /// <summary>The shader with that file name. An unknown one is reported and drawn in a signal colour.</summary>
    public static Shader Find(string name)
    {
        if (Known.TryGetValue(name, out var shader))
            return shader;

        if (ShaderFiles.Read(name) is { } text)
            return Known[name] = FromText(name, text);

        Log.Error($"shader :: there is no \"{name}\" in content/shaders; its surfaces show in a signal colour. Known: {ShaderFiles.Names}");
        return Known[name] = FromText(name, ShaderFiles.Read(Unknown)!);
    }

    /// <summary>A shader from its text, which the graphics card will read at the first drawing.</summary>
    public static Shader FromText(string name, string text) => new(name, ShaderSource.Parse(name, text));

    public override string ToString() => Name;
}

/// <summary>A value that a shader declares, with what it holds until somebody writes it.</summary>
internal readonly record struct ShaderValue(ValueName Name, string Text, int Components, Vector4 Default)
{
    public bool IsTexture => Components == 0;
}
