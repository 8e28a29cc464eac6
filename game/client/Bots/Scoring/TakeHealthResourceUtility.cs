/*
 * Weighs the nearest health source by distance, or gives 0 when health is above 80 percent.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class TakeHealthResourceUtility(IBotEnvironment botEnvironment) : TakePowerUpUtility(botEnvironment)
{
    private const float HealthyRatio = 0.8f;

    public override float UtilityValue => Self.HealthRatio > HealthyRatio ? 0 : Weigh(Objects.GetNearestHealthSource());
}
