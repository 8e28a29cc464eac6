/*
 * Keeps the inherited advance score while the bot is safe and returns 2500 otherwise.
 */
using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Scoring;

namespace Grimtread.Client.Unplaced.Bots;

public sealed class BattleRoyaleAdvanceUtility(IBotEnvironment botEnvironment) : AdvanceUtility(botEnvironment)
{
    public override float UtilityValue => BotEnvironment.IsSafe() ? base.UtilityValue : 2500;
}
