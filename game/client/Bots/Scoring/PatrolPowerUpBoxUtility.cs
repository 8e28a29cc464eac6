namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores going for a power-up box, unless the bot is under fire.</summary>
public sealed class PatrolPowerUpBoxUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue
    {
        get
        {
            if (Enemies.Attacker != null)
                return 0;

            var weights = Config.Utility.PatrolPowerUpBox;
            var position = Objects.GetNearestPowerUpBox()?.Position;
            return ByDistance(position, weights.PowerUpBoxOutOfViewRange, weights.PowerUpBoxInViewRange, weights.PowerUpBoxInNearRange);
        }
    }
}
