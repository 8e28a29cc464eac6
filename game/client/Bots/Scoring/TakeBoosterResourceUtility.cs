/*
 * Weighs the nearest booster source by distance, but gives 0 while the bot's ability is available.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class TakeBoosterResourceUtility(IBotEnvironment botEnvironment) : TakePowerUpUtility(botEnvironment)
{
    public override float UtilityValue => BotEnvironment.AbilityProvider.IsAbilityAvailable ? 0 : Weigh(Objects.GetNearestBoosterSource());
}
