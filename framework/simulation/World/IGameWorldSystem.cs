using Vek.Network.Dispatch;

namespace Vek.Simulation.World;

/// <summary>A subsystem of a <see cref="GameWorld"/> that owns one kind of simulated object, a service or a set of rules.</summary>
public interface IGameWorldSystem
{
    /// <summary>Called once when the system is added. Look up other systems through the world from here on.</summary>
    void Init(GameWorld gameWorld);

    /// <summary>Returns the handler kinds of the events that this system raises, or null if there are none.</summary>
    IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo>? GetCustomHandlers();
}
