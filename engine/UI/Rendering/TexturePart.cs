namespace Vek.Engine.UI.Rendering;

/// <summary>A rectangle in UV coordinates.</summary>
internal readonly record struct TexturePart(float Left, float Bottom, float Right, float Top)
{
    public float Width => Right - Left;

    public float Height => Top - Bottom;
}
