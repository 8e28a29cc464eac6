using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public sealed class GrenadeReporter(Grenade grenade) : AmmoReporter
{
    private Reported<long> _creationTimestamp;
    private Reported<bool> _triggered;
    private Reported<float> _explosionAfter;
    private Reported<float> _landingAfter;

    public override Ammo Ammo => grenade;

    public override AmmoInfoParam? GenerateInfo(bool onlyChanges)
    {
        var param = base.GenerateInfo(onlyChanges);
        if (_creationTimestamp.HasChanged(grenade.CreationTimestamp, onlyChanges))
            Reliable(ref param).CreationTimestamp.Value = grenade.CreationTimestamp;
        if (_triggered.HasChanged(grenade.Triggered, onlyChanges))
            Reliable(ref param).Triggered.Value = grenade.Triggered;
        if (_explosionAfter.HasChanged(grenade.ExplosionAfter, onlyChanges))
            Reliable(ref param).ExplosionAfter.Value = grenade.ExplosionAfter;
        if (_landingAfter.HasChanged(grenade.LandingAfter, onlyChanges))
            Reliable(ref param).LandingAfter.Value = grenade.LandingAfter;
        return param;
    }
}
