/*
 * Weighs attacking the enemy base by its distance: 0 without an active character or a base, and
 * one shared weight for near and in view.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class AttackEnemyBaseUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue
    {
        get
        {
            var weights = Config.Utility.AttackBase;
            return BotEnvironment.ActiveCharacter == null
                ? 0
                : ByDistance(Objects.EnemyBase?.Position, weights.BaseOutOfViewRange, weights.BaseInViewRange, weights.BaseInViewRange);
        }
    }
}
