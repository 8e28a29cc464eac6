using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>The first battle's boss: a burst every five seconds, and never at a player who is down to half health.</summary>
public sealed class SafeTutorialBossAttack : SimpleIOAttack
{
    private const float SparedHealthRatio = 0.5f;

    public SafeTutorialBossAttack(IBotEnvironment botEnvironment, bool disableAimDeviation) : base(botEnvironment, disableAimDeviation)
    {
        UpdateTargetPeriod = 2000;
        FirstShotDelayInMs = CommonShotsDelayInMs = 5000;
    }

    protected override bool CheckIsEnemySuitable(ICharacter character) =>
        !character.IsWeakenedHero(SparedHealthRatio) && base.CheckIsEnemySuitable(character);
}
