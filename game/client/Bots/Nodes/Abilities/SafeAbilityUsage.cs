using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Nodes.Abilities;

/// <summary>Fires the ability, but not at a beginner's weakened vehicle.</summary>
public class SafeAbilityUsage(IBotEnvironment botEnvironment) : AbilityUsage(botEnvironment)
{
    private const float SparedHealthRatio = 0.7f;

    protected override bool CheckIsEnemySuitable(ICharacter character) => !BotEnvironment.MustSpare(character, SparedHealthRatio);
}
