namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>An aim indicator of several lines that share one fill length, measured along the ground.</summary>
public sealed class VehicleMultidirectionAim : VehicleDirectionAim
{
    protected override float RayRise => 0f;
}
