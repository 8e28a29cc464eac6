namespace Grimtread.Model.Battle;

/// <summary>A kill that is worth a word.</summary>
public enum KillRateType
{
    Undefined = 0,
    FirstBlood = 1,
    MultiKill = 2,

    /// <summary>Of the one by whom the killer had died.</summary>
    Revenge = 3,
}
