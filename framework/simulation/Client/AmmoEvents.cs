using Vek.Core.Events;
using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Client;

/// <summary>Raised when the server reports a new shot, after its first update has been applied.</summary>
public sealed class AmmoCreatedEvent(Ammo ammo) : Event
{
    public Ammo Ammo => ammo;
}

/// <summary>Raised when a shot has ended. Its view removes itself.</summary>
public sealed class AmmoDestroyedEvent(Ammo ammo) : Event
{
    public Ammo Ammo => ammo;
}
