using System.Numerics;
using Vek.Engine.Drawing;

namespace Vek.Engine.Materials;

/// <summary>
/// Named numbers, colours, textures and keywords for shaders. Any value can be read back, even without a window or a shader that declares
/// it.
/// </summary>
public abstract class ShaderValues
{
    private ValueName[] _names = [];
    private Vector4[] _numbers = [];
    private Texture?[] _textures = [];

    /// <summary>Shader values that are the same for everything in the scene.</summary>
    public static ShaderValues Global { get; } = new GlobalValues();

    internal int Count { get; private set; }

    /// <summary>Grows with each write that changes a value.</summary>
    internal long Version { get; private set; }

    /// <summary>True for every value that was written, and for those that the material's shader declares.</summary>
    public bool Has(ValueName name) => IndexOf(name) >= 0;

    /// <summary>Returns the value set last, else the shader's default, else 0.</summary>
    public float GetFloat(ValueName name) => GetVector(name).X;

    public void SetFloat(ValueName name, float value) => SetVector(name, new Vector4(value, 0f, 0f, 0f));

    public Vector4 GetVector(ValueName name)
    {
        var index = IndexOf(name);
        return index < 0 ? default : _numbers[index];
    }

    public void SetVector(ValueName name, Vector4 value)
    {
        var index = IndexFor(name); // may replace the arrays
        if (_numbers[index] != value)
            Version++;

        _numbers[index] = value;
    }

    public Color GetColor(ValueName name)
    {
        var value = GetVector(name);
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    public void SetColor(ValueName name, Color value) => SetVector(name, new Vector4(value.R, value.G, value.B, value.A));

    public Texture? GetTexture(ValueName name)
    {
        var index = IndexOf(name);
        return index < 0 ? null : _textures[index];
    }

    /// <summary>Sets a texture; null renders as white.</summary>
    public void SetTexture(ValueName name, Texture? value)
    {
        var index = IndexFor(name);
        if (_textures[index] != value)
            Version++;

        _textures[index] = value;
    }

    public bool IsKeywordOn(ValueName keyword) => GetFloat(keyword) > 0f;

    public void SetKeyword(ValueName keyword, bool isOn) => SetFloat(keyword, isOn ? 1f : 0f);

    internal Vector4 NumberAt(int index) => _numbers[index];

    internal Texture? TextureAt(int index) => _textures[index];

    internal int IndexOf(ValueName name) => Array.IndexOf(_names, name, 0, Count);

    private protected int IndexFor(ValueName name)
    {
        var index = IndexOf(name);
        if (index >= 0)
            return index;

        if (Count == _names.Length)
        {
            var capacity = Math.Max(4, Count * 2);
            Array.Resize(ref _names, capacity);
            Array.Resize(ref _numbers, capacity);
            Array.Resize(ref _textures, capacity);
        }

        _names[Count] = name;
        Version++;
        return Count++;
    }

    private protected void CopyFrom(ShaderValues other)
    {
        _names = other._names.AsSpan(0, other.Count).ToArray();
        _numbers = other._numbers.AsSpan(0, other.Count).ToArray();
        _textures = other._textures.AsSpan(0, other.Count).ToArray();
        Count = other.Count;
    }

    private sealed class GlobalValues : ShaderValues;
}
