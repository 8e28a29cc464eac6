namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>The indicator of an ability that needs no aim.</summary>
public sealed class VehicleEmptyAim : VehicleAim
{
    protected override void UpdateShape(float deltaTime)
    {
    }
}
