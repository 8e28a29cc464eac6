using Vek.Network.Dispatch;

namespace Vek.Simulation.World;

/// <summary>Owns one family of simulated objects, one service or one set of rules of a <see cref="GameWorld"/>.</summary>
public interface IGameWorldSystem
{
    /// <summary>Called once, when the system has joined the world. Other systems are found through the world from here on.</summary>
    void Init(GameWorld gameWorld);

    /// <summary>The events that this system raises; none when it raises nothing.</summary>
    IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo>? GetCustomHandlers();
}
