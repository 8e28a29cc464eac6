using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Core.Collections;

namespace Grimtread.Client.Session.Rotation;

/// <summary>A game mode's texts in the player's language.</summary>
public static class GameModeTexts
{
    public static string Title(GameMode mode) => Get("title", mode);

    /// <summary>The team line-up text, such as "5 vs 5".</summary>
    public static string Team(GameMode mode) => Get("team", mode);

    public static string Description(GameMode mode) => Get("desc", mode);

    private static string Get(string text, GameMode mode) => Localization.Get($"[ui_game_mode_{text}_{mode.GetJsonPropertyName()}]");
}
