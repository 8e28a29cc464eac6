using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Vehicles.Deployables;

public sealed class TrackedMineHealth : TrackedMinePart
{
    protected override void OnCreated() => _ = new HealthWatcher(Behaviour);
}
