namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>A cut cone that follows the charge of a charging gun.</summary>
public sealed class VehicleDynamicAim : VehicleFrustumAim
{
    protected override float CutRatio => Behaviour.Shooting.Charging?.CutRatio ?? base.CutRatio;

    protected override void UpdateShape(float deltaTime)
    {
        base.UpdateShape(deltaTime);
        if (Behaviour.Shooting.Charging is { } charging)
            SetupMesh(charging.Angle, charging.Range);
    }
}
