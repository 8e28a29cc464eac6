using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Collections;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Abilities;

/// <summary>
/// Increases the damage that weakened characters take. All abilities share one list, so the same kind of ability never stacks, however many
/// vehicles have it.
/// </summary>
public sealed class WeakeningSystem : IGameWorldSystem
{
    private readonly List<WeakedInfo> _weakedCharacters = [];

    public void Init(GameWorld gameWorld) => gameWorld.DamageSystem.CustomDamageModifier += ProcessDamage;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    /// <summary>Weakens a character, replacing an earlier weakening by the same kind of ability.</summary>
    /// <param name="time">Duration in seconds.</param>
    /// <param name="factor">The extra damage, as a fraction of the damage.</param>
    public void SetCharacterWeaking(Character victim, AbilityConfig.Identifier ability, float time, float factor)
    {
        for (var i = _weakedCharacters.Count - 1; i >= 0; i--)
        {
            if (_weakedCharacters[i].Character == victim && _weakedCharacters[i].Ability == ability)
                _weakedCharacters.FastRemoveAtIndex(i);
        }

        _weakedCharacters.Add(new WeakedInfo(victim, ability, factor, TimeInfo.GlobalTimestamp + (long)(time * 1000)));
    }

    [BattleUpdateHandler]
    public void CleanWeakedCharacters(float dt)
    {
        var now = TimeInfo.GlobalTimestamp;
        for (var i = _weakedCharacters.Count - 1; i >= 0; i--)
        {
            if (_weakedCharacters[i].EndTimestamp < now)
                _weakedCharacters.FastRemoveAtIndex(i);
        }
    }

    /// <summary>Applies the victim's weakenings to a damage. An ability's shots don't benefit from its own weakening.</summary>
    private int ProcessDamage(Character victim, Character? damager, int damage, Ammo? ammo)
    {
        var factor = 1f;
        foreach (var weaked in _weakedCharacters)
        {
            if (weaked.Character == victim && !IsShotOf(weaked.Ability, ammo))
                factor += weaked.Factor;
        }

        return factor == 1 ? damage : (int)(factor * damage);
    }

    private static bool IsShotOf(AbilityConfig.Identifier ability, Ammo? ammo) =>
        ammo != null && ammo.AmmoConfig.IsAbility() && ammo.AmmoConfig.GetAbilityIdentifier() == ability;

    private readonly record struct WeakedInfo(Character Character, AbilityConfig.Identifier Ability, float Factor, long EndTimestamp);
}
