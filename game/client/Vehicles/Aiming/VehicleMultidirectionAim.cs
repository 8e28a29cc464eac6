namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Several aim lines with one fill, measured along the ground.</summary>
public sealed class VehicleMultidirectionAim : VehicleDirectionAim
{
    protected override float RayRise => 0f;
}
