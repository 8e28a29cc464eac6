namespace Grimtread.Model.Battle;

/// <summary>The kinds of notable kill.</summary>
public enum KillRateType
{
    Undefined = 0,
    FirstBlood = 1,
    MultiKill = 2,

    /// <summary>The victim was the killer's own last killer.</summary>
    Revenge = 3,
}
