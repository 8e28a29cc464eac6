/*
 * Hands observers the chosen emoji type together with the character view it belongs to, both fixed
 * when the event is created.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Model.Emojis;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The player has shown an emoji.</summary>
public sealed class EmojiEvent(StandardCharacterBehaviour character, EmojiConfig.EmojiType emojiType) : Event
{
    public StandardCharacterBehaviour Character => character;

    public EmojiConfig.EmojiType EmojiType => emojiType;
}
