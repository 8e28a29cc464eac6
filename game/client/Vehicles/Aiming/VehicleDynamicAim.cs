namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>The aim indicator of a charging gun: a truncated cone that follows the charge.</summary>
public sealed class VehicleDynamicAim : VehicleFrustumAim
{
    protected override float CutRatio => Behaviour.Shooting.Charging?.CutRatio ?? base.CutRatio;

    protected override void UpdateShape(float deltaTime)
    {
        base.UpdateShape(deltaTime);
        if (Behaviour.Shooting.Charging is { } charging)
            SetupMesh(charging.Angle, charging.Range + Config.AimExtension);
    }
}
