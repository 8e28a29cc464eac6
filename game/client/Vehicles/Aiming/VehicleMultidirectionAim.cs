using Grimtread.Model.Abilities;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>An aim indicator of several lines that share one fill length, measured along the ground.</summary>
public sealed class VehicleMultidirectionAim : VehicleDirectionAim
{
    protected override float RayRise => 0f;

    public override void Setup(AbilityConfig? abilityConfig)
    {
        Width = Config.GetVolleyWidth(Config.AmmoMaxRangeStanding) + Config.AmmoWidth; // from edge to edge of the outermost shots
        base.Setup(abilityConfig);
    }
}
