using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Gear;

/// <summary>Stands for gear in the world. The effects work by themselves, see <see cref="GearEffect"/>.</summary>
public sealed class GearSystem : IGameWorldSystem
{
    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;
}
