/*
 * Drops hiding to 0 outside the safe area and keeps the inherited score inside.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class BattleRoyaleHideUtility(IBotEnvironment botEnvironment) : HideUtility(botEnvironment)
{
    public override float UtilityValue => BotEnvironment.IsSafe() ? base.UtilityValue : 0;
}
