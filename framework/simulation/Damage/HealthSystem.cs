using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Damage;

/// <summary>Sets and restores health, capped at the character's maximum.</summary>
public sealed class HealthSystem : IGameWorldSystem
{
    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    public void SetHealth(Character character, int health) => character.Health = Math.Min(health, character.MaxHealth);

    public void SetMaxHealth(Character character) => character.Health = character.MaxHealth;

    /// <summary>Adds health. A negative increment reduces it without raising a damage event.</summary>
    public void ProcessHeal(Character character, int healIncrement) => SetHealth(character, Math.Max(0, character.Health + healIncrement));

    /// <param name="factor">The fraction of the maximum health to add.</param>
    public void HealBy(Character character, float factor) =>
        character.Health = (int)Math.Min(character.MaxHealth, character.MaxHealth * factor + character.Health);
}
