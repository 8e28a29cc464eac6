using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public sealed class GrenadeSynchronizer(Grenade grenade) : AmmoSynchronizer
{
    public override Ammo Ammo => grenade;

    public override void UpdateInfo(AmmoInfoParam infoParam)
    {
        base.UpdateInfo(infoParam);
        grenade.CreationTimestamp = infoParam.CreationTimestamp.ValueOr(grenade.CreationTimestamp);
        grenade.Triggered = infoParam.Triggered.ValueOr(grenade.Triggered);
        grenade.ExplosionAfter = infoParam.ExplosionAfter.ValueOr(grenade.ExplosionAfter);
        grenade.LandingAfter = infoParam.LandingAfter.ValueOr(grenade.LandingAfter);
    }
}
