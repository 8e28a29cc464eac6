using Grimtread.Client.Art.Effects;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Vehicles.Looks;

public static class GearEffectColors
{
    public static Color GetColor(this GearEffect effect) => effect switch
    {
        GearEffect.AmmoStun => EffectLooks.Electric,
        GearEffect.IncreaseSpeedLowHealth or GearEffect.IncreaseSpeedAfterAbility => EffectLooks.Gain,
        _ => EffectLooks.Empowered,
    };
}
