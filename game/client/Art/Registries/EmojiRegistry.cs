using Vek.Core.Logging;
using Vek.Engine.UI;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

[Settings("emoji_registry", "Resources/Registries")]
public sealed class EmojiRegistry : SystemSettings<EmojiRegistry>
{
    /// <summary>The icon of each emoji, by its name in the configuration.</summary>
    public Dictionary<string, string> Emojis { get; set; } = [];

    public Sprite? GetEmoji(string name)
    {
        if (Emojis.TryGetValue(name, out var art))
            return Sprite.Load(art);

        Log.Error($"no emoji with name = {name}");
        return null;
    }
}
