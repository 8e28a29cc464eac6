using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Vehicles.Deployables;

public sealed class TurretHealth : TurretPart
{
    protected override void OnCreated() => _ = new HealthWatcher(Behaviour);
}
