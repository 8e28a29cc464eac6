/*
 * Maps a pointer position to a pixel of the image's sprite and accepts the hit only if that
 * pixel's alpha is above zero.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Pointers;

namespace Vek.Toolkit.Unplaced;

/// <summary>Ignores pointer hits on the transparent pixels of this object's image.</summary>
public sealed class RaycastAlphaFilter : Component, IHitFilter
{
    public bool Catches(Vector2 pixel) => IsRaycastLocationValid(pixel);

    public bool IsRaycastLocationValid(Vector2 sp)
    {
        // Without a sprite there is no alpha to test, so the hit counts.
        if (Get<Image>() is not { Sprite: { } sprite } image)
            return true;

        var rect = image.Rect.Rect;
        var point = image.Rect.LocalPointAt(sp);
        var texture = sprite.TextureRect;
        // With rect.x -50, rect.width 100, texture.x 64 and texture.width 32, point.x 0 gives 64 +
        // 0.5 * 32 = 80.
        var x = (int)MathF.Floor(texture.x + (point.x - rect.x) / rect.width * texture.width);
        var y = (int)MathF.Floor(texture.y + (point.y - rect.y) / rect.height * texture.height);
        return sprite.PixelAt(x, y).A > 0;
    }
}
