using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Ammunition;

/// <summary>The state of the magazine, as reported by a player's client.</summary>
public enum AmmoStatus
{
    Filled = 0,
    Empty = 1,
}

/// <summary>
/// Marks a method <c>(int ownerId, AmmoStatus status)</c> that runs when a client has reported its magazine full or empty.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AmmoStatusChangedHandlerAttribute : Attribute;

/// <summary>Raises an event in the world when a player's magazine becomes full or empty.</summary>
public sealed class AmmoStatusSystem : IGameWorldSystem
{
    private event Action<int, AmmoStatus>? _onAmmoStatusChanged;

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
        [HandlerInfo.Create<AmmoStatusChangedHandlerAttribute, Action<int, AmmoStatus>>(handler => _onAmmoStatusChanged += handler)];

    public void OnAmmoStatusChanged(AmmoStatus status, int ownerId) => _onAmmoStatusChanged?.Invoke(ownerId, status);
}
