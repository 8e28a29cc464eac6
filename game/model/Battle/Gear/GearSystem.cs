using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Gear;

/// <summary>The world's system for gear. It has no logic: each <see cref="GearEffect"/> attaches its own handlers.</summary>
public sealed class GearSystem : IGameWorldSystem
{
    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;
}
