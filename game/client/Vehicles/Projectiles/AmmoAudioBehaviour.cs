using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Projectiles;

// SHELL(vehicles)
public sealed class AmmoAudioBehaviour : Component
{
    public void SetupAsExplosion(int identifier)
    {
    }

    public void SetupAsHit(int ammoType)
    {
    }

    public void SetupAsLightningShot()
    {
    }
}
