using Vek.Network.Dispatch;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.World;

/// <summary>The rules of a game in which all abilities are charged or none is.</summary>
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
