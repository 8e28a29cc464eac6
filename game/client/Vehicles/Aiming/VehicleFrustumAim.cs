namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>The outline of a cone of fire whose tip is cut off.</summary>
public class VehicleFrustumAim : VehicleConeAim
{
    protected override float CutRatio => AbilityConfig?.CutRatio ?? Config.CutRatio;
}
