using Vek.Core.Geometry;
using Vek.Engine.Materials;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Draws a texture, such as a camera's render texture.</summary>
public sealed class RawImage : Graphic
{
    /// <summary>The texture to draw; null draws nothing.</summary>
    public Texture? Texture { get; set; }

    /// <summary>The UV rectangle to draw, from the texture's lower left corner.</summary>
    public Rect Part { get; set; } = new(0f, 0f, 1f, 1f);

    internal override void Paint(Painter painter)
    {
        if (Texture is { IsDestroyed: false })
            painter.Texture(Texture, Rect.Rect, new TexturePart(Part.minX, Part.minY, Part.maxX, Part.maxY), Color);
    }
}
