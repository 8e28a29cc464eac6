namespace Grimtread.Client.Bots.Scoring;

/// <summary>
/// Weighs falling back: with resources aboard, low on ammunition, or hurt among stronger enemies. The weight may be negative.
/// </summary>
public sealed class RetreatUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue
    {
        get
        {
            var model = Config.Utility.Retreat;
            if (!model.IsActive)
                return 0;

            var ammo = Self.AmmoRatio < model.AmmoRatio ? model.AmmoRatioBottomValue : model.AmmoRatioUpperValue;
            var health = Self.HealthRatio < model.HpRatio ? model.HpRatioBottomValue : model.HpRatioUpperValue;
            return model.ResourceValue * Self.ResourcesInside + ammo - health * Enemies.GetAdvantageRatio();
        }
    }
}
