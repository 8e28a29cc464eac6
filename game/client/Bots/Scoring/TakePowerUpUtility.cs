/*
 * Weighs the nearest power-up by distance and lends Weigh to subclasses that look for other items.
 */
using Vek.Simulation.Collectables;

namespace Grimtread.Client.Bots.Scoring;

public class TakePowerUpUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => Weigh(Objects.GetNearestPowerUp());

    /// <summary>
    /// Without an item the position is null, which makes the weight 0.
    /// </summary>
    protected float Weigh(CollectableItem? item)
    {
        var weights = Config.Utility.TakePowerUp;
        return ByDistance(item?.Position, weights.PowerUpOutOfViewRange, weights.PowerUpInViewRange, weights.PowerUpInNearRange);
    }
}
