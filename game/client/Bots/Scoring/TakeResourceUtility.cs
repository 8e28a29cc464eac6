/*
 * Weighs gathering by the distance to the nearest resource, which ByDistance turns into one of
 * three configured weights, or 0 when there is no resource.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class TakeResourceUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue
    {
        get
        {
            var weights = Config.Utility.TakeResource;
            var position = Objects.GetNearestResource()?.Position;
            return ByDistance(position, weights.ResourceOutOfViewRange, weights.ResourceInViewRange, weights.ResourceInNearRange);
        }
    }
}
