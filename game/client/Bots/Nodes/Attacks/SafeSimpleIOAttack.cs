using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Attacks in bursts, but spares a beginner's weakened vehicle.</summary>
public sealed class SafeSimpleIOAttack(IBotEnvironment botEnvironment) : SimpleIOAttack(botEnvironment, disableAimDeviation: false)
{
    private const float SparedHealthRatio = 0.4f;

    protected override bool CheckIsEnemySuitable(ICharacter character) =>
        !BotEnvironment.MustSpare(character, SparedHealthRatio) && base.CheckIsEnemySuitable(character);
}
