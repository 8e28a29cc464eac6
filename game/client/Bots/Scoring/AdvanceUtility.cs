/*
 * Weighs advancing by the nearest visible enemy's distance band, using configured weights.
 */
namespace Grimtread.Client.Bots.Scoring;

public class AdvanceUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByStatus(Status, Config.Utility.Advance);
}
