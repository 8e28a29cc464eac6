/*
 * Gives advancing a fixed 2500 outside the safe area and the inherited weight inside.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class BattleRoyaleAdvanceUtility(IBotEnvironment botEnvironment) : AdvanceUtility(botEnvironment)
{
    public override float UtilityValue => BotEnvironment.IsSafe() ? base.UtilityValue : 2500;
}
