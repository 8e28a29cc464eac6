using Vek.Core.Events;
using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Client;

/// <summary>The server has told of a new shot; all that it told is in the record.</summary>
public sealed class AmmoCreatedEvent(Ammo ammo) : Event
{
    public Ammo Ammo => ammo;
}

/// <summary>A shot has ended. Its view ends by itself.</summary>
public sealed class AmmoDestroyedEvent(Ammo ammo) : Event
{
    public Ammo Ammo => ammo;
}
