using Vek.Engine.Hosting;

namespace Vek.Engine.UI.Rendering;

/// <summary>
/// The sprites that would fill much of the atlas, each in a texture of its own. It is freed when it has not been painted for ten minutes,
/// so that a rarely shown window keeps no memory, but an effect that comes back in every battle isn't rasterized again. One that was
/// replaced by another size is freed at once, or resizing the window would leave hundreds.
/// </summary>
internal sealed class LargeSprites
{
    private const int MinPixels = 512 * 512;
    private const float KeptSeconds = 600f;

    private readonly Dictionary<(Sprite Sprite, int Width, int Height), SpriteTexture> _textures = [];

    /// <summary>Returns the sprite's texture, or null if it is small enough for the atlas.</summary>
    public SpriteTexture? Find(Sprite sprite, int width, int height)
    {
        if (width * height < MinPixels)
            return null;

        if (!_textures.TryGetValue((sprite, width, height), out var texture))
        {
            foreach (var (key, older) in _textures)
                older.IsOutdated |= key.Sprite == sprite;

            _textures[(sprite, width, height)] = texture = new SpriteTexture(sprite, width, height);
        }

        texture.LastPainted = FrameTime.Elapsed;
        return texture;
    }

    public void FreeUnused()
    {
        foreach (var (key, texture) in _textures)
        {
            var age = FrameTime.Elapsed - texture.LastPainted;
            if (age <= 0 || (age < KeptSeconds && !texture.IsOutdated))
                continue;

            texture.Destroy();
            _textures.Remove(key);
        }
    }
}
