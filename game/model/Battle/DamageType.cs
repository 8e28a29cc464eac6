namespace Grimtread.Model.Battle;

/// <summary>The kinds of damage in the game. The battle world carries them as plain bytes.</summary>
public static class DamageType
{
    public const byte Regular = 0;
    public const byte Collision = 1;
    public const byte Ability = 2;
    public const byte DeathArea = 3;
}
