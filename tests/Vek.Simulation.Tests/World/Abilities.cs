using Vek.Network.Dispatch;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.World;

/// <summary>A fake ability system with one charged flag for all abilities.</summary>
internal sealed class Abilities : IGameWorldSystem, IAbilityPower
{
    public bool IsCharged { get; set; }

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo>? GetCustomHandlers() => null;

    public bool IsMax(Character character) => IsCharged;

    public void ChargeAbility(Character character) => IsCharged = true;
}
