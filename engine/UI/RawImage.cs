using Vek.Core.Geometry;
using Vek.Engine.Materials;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Shows a texture, such as the one that a camera draws into.</summary>
public sealed class RawImage : Graphic
{
    /// <summary>None shows nothing.</summary>
    public Texture? Texture { get; set; }

    /// <summary>The part to show, in shares of the texture from its lower left corner.</summary>
    public Rect Part { get; set; } = new(0f, 0f, 1f, 1f);

    internal override void Paint(Painter painter)
    {
        if (Texture is { IsDestroyed: false })
            painter.Texture(Texture, Rect.Rect, new TexturePart(Part.minX, Part.minY, Part.maxX, Part.maxY), Color);
    }
}
