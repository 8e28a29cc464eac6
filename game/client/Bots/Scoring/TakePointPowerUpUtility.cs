/*
 * Weighs the nearest points source by distance, with the shared power-up weights.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class TakePointPowerUpUtility(IBotEnvironment botEnvironment) : TakePowerUpUtility(botEnvironment)
{
    public override float UtilityValue => Weigh(Objects.GetNearestPointsSource());
}
