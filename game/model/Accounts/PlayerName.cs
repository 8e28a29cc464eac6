namespace Grimtread.Model.Accounts;

public static class PlayerName
{
    /// <summary>The most characters that the rename window accepts; the lobby server refuses longer names.</summary>
    public const int MaxLength = 20;
}
