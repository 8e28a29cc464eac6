using Grimtread.Client.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Client.Vehicles.Deployables;

public sealed class TrackedMineHealth : TrackedMinePart
{
    protected override void OnCreated() => _ = new HealthWatcher(Behaviour);
}
