namespace Grimtread.Server.Battle.Results;

/// <summary>The team indexes of the two-team modes.</summary>
public static class Teams
{
    /// <summary>The victory team index of a draw.</summary>
    public const byte None = 0;

    public const byte First = 1;
    public const byte Second = 2;

    /// <summary>The team with the higher score, or <see cref="None"/> when the scores are equal.</summary>
    public static byte GetLeader(int firstScore, int secondScore) =>
        firstScore == secondScore ? None : firstScore > secondScore ? First : Second;
}
