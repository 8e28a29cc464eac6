using Grimtread.Client.Art.Registries;
using Grimtread.Model;
using Grimtread.Model.Emojis;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Emojis;

internal static class EmojiLookup
{
    /// <summary>Returns the emoji of the player's user category, or null for an unknown id.</summary>
    public static EmojiConfig.Emoji? Find(int id) => Application.Get<EmojiConfigStorage>(LocalPlayer.Current.Category).GetConfig(id);

    public static Sprite? GetSprite(this EmojiConfig.Emoji emoji) => EmojiRegistry.Instance!.GetEmoji(emoji.Name ?? "");
}
