using Grimtread.Client.Art.Effects;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Vehicles;

/// <summary>The gear effects that are shown on a vehicle or on its shots.</summary>
public enum GearEffect
{
    AmmoStun = 0,
    IncreaseSpeedLowHealth = 1,
    IncreaseSpeedAfterAbility = 2,
    IncreasedFirstAmmoDamage = 3,
    IncreasedDamageAfterAbility = 4,
}

public static class GearEffectColors
{
    public static Color GetColor(this GearEffect effect) => effect switch
    {
        GearEffect.AmmoStun => EffectLooks.Electric,
        GearEffect.IncreaseSpeedLowHealth or GearEffect.IncreaseSpeedAfterAbility => EffectLooks.Gain,
        _ => EffectLooks.Empowered,
    };
}
