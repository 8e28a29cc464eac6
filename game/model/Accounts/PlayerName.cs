using Grimtread.Model.Chat;

namespace Grimtread.Model.Accounts;

/// <summary>The rules for players' names, which the rename window and the lobby server share.</summary>
public static class PlayerName
{
    public const int MaxLength = 20;

    private const string ForbiddenCharacters = "|/*&^";

    /// <summary>
    /// Returns whether a player may have the name. It is checked against the forbidden words of all languages, since every player reads it.
    /// </summary>
    public static bool IsAllowed(string name) =>
        name.Length is > 0 and <= MaxLength
        && !name.Any(char.IsControl)
        && !name.AsSpan().ContainsAny(ForbiddenCharacters)
        && !CensorSystem.Instance.IsForbidden(name);
}
