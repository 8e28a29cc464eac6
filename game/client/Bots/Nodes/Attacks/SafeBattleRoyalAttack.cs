using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Shoots precisely at everything but the local player, and spares a beginner's weakened vehicle.</summary>
public sealed class SafeBattleRoyalAttack(IBotEnvironment botEnvironment) : BattleRoyalSimpleAttack(botEnvironment)
{
    private const float SparedHealthRatio = 0.7f;

    protected override bool CheckIsEnemySuitable(ICharacter character) =>
        !BotEnvironment.MustSpare(character, SparedHealthRatio) && base.CheckIsEnemySuitable(character);

    protected override bool HasAimErrorAgainst(ICharacter enemy) => enemy.IsHeroOwner;
}
