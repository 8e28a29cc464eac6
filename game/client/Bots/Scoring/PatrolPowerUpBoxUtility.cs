namespace Grimtread.Client.Bots.Scoring;

public sealed class PatrolPowerUpBoxUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue
    {
        get
        {
            var weights = Config.Utility.PatrolPowerUpBox;
            var position = Objects.GetNearestPowerUpBox()?.Position;
            return ByDistance(position, weights.PowerUpBoxOutOfViewRange, weights.PowerUpBoxInViewRange, weights.PowerUpBoxInNearRange);
        }
    }
}
