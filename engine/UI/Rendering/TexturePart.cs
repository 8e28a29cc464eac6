namespace Vek.Engine.UI.Rendering;

/// <summary>A rectangle in UV coordinates.</summary>
internal readonly record struct TexturePart(float Left, float Bottom, float Right, float Top)
{
    public static readonly TexturePart Whole = new(0f, 0f, 1f, 1f);

    public float Width => Right - Left;

    public float Height => Top - Bottom;
}
