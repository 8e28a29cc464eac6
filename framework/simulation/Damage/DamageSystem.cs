using Vek.Core.Logging;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Damage;

/// <summary>
/// Decides who may harm whom, and applies all damage to characters. Killed characters are removed later by the character system.
/// </summary>
public sealed class DamageSystem : IGameWorldSystem
{
    /// <summary>Adjusts a damage value before it is applied.</summary>
    public delegate int CustomDamageModifierDelegate(Character victim, Character? damager, int damage, Ammo? ammo);

    public event Action<DamageInfo>? OnDamage;

    /// <summary>Damage modifiers, chained in subscription order.</summary>
    public event CustomDamageModifierDelegate? CustomDamageModifier;

    public bool IsDamageEnabled { get; set; } = true;

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
        [HandlerInfo.Create<DamageHandlerAttribute, Action<DamageInfo>>(handler => OnDamage += handler)];

    /// <summary>Returns whether a team's shots and explosions hit a character. They pass all characters of the team.</summary>
    public static bool IsEnemy(byte attackingTeam, Character victim) => victim.TeamIndex != attackingTeam;

    /// <summary>
    /// Returns whether a team can damage a character: every enemy, and its own turrets, mines and bases, which its vehicles hit by dashing
    /// into them. Its shots and explosions pass those.
    /// </summary>
    public static bool CanHit(byte attackingTeam, Character victim) =>
        IsEnemy(attackingTeam, victim) || victim.CharacterType != CharacterType.Vehicle;

    /// <summary>
    /// Returns whether a team's attacks can stun, slow, weaken or push a character now. One that is immortal can be hit, but not harmed.
    /// </summary>
    public bool CanHarm(byte attackingTeam, Character victim) =>
        IsDamageEnabled && !victim.IsImmortal && CanHit(attackingTeam, victim);

    /// <summary>Applies a shot's damage, using the ammo's damage type.</summary>
    public void ProcessDamage(Character victim, Character? damager, int damage, Ammo ammo) =>
        ProcessDamage(victim, damager, damage, ammo.DamageType, ammo);

    /// <summary>Applies damage, unless the victim is a vehicle of the attacker's team.</summary>
    /// <param name="ammo">The shot, if any. Its shooter gets the credit, even if it has been destroyed.</param>
    public void ProcessDamage(Character victim, Character? damager, int damage, byte damageType, Ammo? ammo = null)
    {
        if (!IsDamageEnabled || (damager != null && !CanHit(damager.TeamIndex, victim)))
            return;

        if (damager == null)
            Log.Info("Damager is null, damage = " + damage + ", ammo config id = " + ammo?.AmmoConfig.ConfigId, 1);

        foreach (var modifier in Delegate.EnumerateInvocationList(CustomDamageModifier))
            damage = modifier(victim, damager, damage, ammo);

        if (victim.IsImmortal)
            damage = 0;

        if (victim.DamageTakingMultiplier != 1f)
            damage = (int)(victim.DamageTakingMultiplier * damage);

        ProcessDamage(new DamageInfo
        {
            Victim = victim,
            Damager = damager,
            DamagerOwnerId = ammo?.OwnerId ?? damager?.OwnerId ?? 0,
            DamagerCharacterId = ammo?.OwnerCharacterId ?? damager?.CharacterId ?? 0,
            Damage = Math.Min(damage, victim.Health),
            Ammo = ammo,
            IsDeadly = damage >= victim.Health || victim.Health == 0,
            DamageType = damageType,
        });
    }

    /// <summary>Applies precomputed damage, bypassing <see cref="IsDamageEnabled"/> and all modifiers.</summary>
    public void ProcessDamage(in DamageInfo damageInfo)
    {
        var victim = damageInfo.Victim;
        if (victim.Health > 0) // hitting a wreck doesn't earn the kill
        {
            victim.DamagerCharacterId = damageInfo.DamagerCharacterId;
            victim.DamagerOwnerId = damageInfo.DamagerOwnerId;
            victim.ReceivedDamageType = damageInfo.DamageType;
        }

        victim.Health = Math.Max(victim.Health - damageInfo.Damage, 0);
        OnDamage?.Invoke(damageInfo);
    }

    /// <summary>The details of one hit.</summary>
    public readonly record struct DamageInfo
    {
        public required Character Victim { get; init; }

        public Character? Damager { get; init; }

        /// <summary>The ID of the owner that gets the credit, or 0.</summary>
        public byte DamagerOwnerId { get; init; }

        public int DamagerCharacterId { get; init; }

        /// <summary>The health that the victim actually lost.</summary>
        public int Damage { get; init; }

        public Ammo? Ammo { get; init; }

        /// <summary>True if the hit took all remaining health, or the victim had none.</summary>
        public bool IsDeadly { get; init; }

        /// <summary>The game-defined damage type.</summary>
        public byte DamageType { get; init; }
    }
}
