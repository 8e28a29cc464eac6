using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Attacks, but spares a beginner's weakened vehicle.</summary>
public sealed class SafeSimpleAttack(IBotEnvironment botEnvironment) : SimpleAttack(botEnvironment, disableAimDeviation: false)
{
    private const float SparedHealthRatio = 0.7f;

    protected override bool CheckIsEnemySuitable(ICharacter character) =>
        !BotEnvironment.MustSpare(character, SparedHealthRatio) && base.CheckIsEnemySuitable(character);
}
