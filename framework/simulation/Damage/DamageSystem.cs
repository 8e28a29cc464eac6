using Vek.Core.Logging;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Damage;

/// <summary>The one way in which harm reaches a character. Who dies of it leaves the world later, with the character system.</summary>
public sealed class DamageSystem : IGameWorldSystem
{
    /// <summary>Changes a damage before it counts.</summary>
    public delegate int CustomDamageModifierDelegate(Character victim, Character? damager, int damage, Ammo? ammo);

    public event Action<DamageInfo>? OnDamage;

    /// <summary>Each modifier gets what the one installed before it made of the damage.</summary>
    public event CustomDamageModifierDelegate? CustomDamageModifier;

    public bool IsDamageEnabled { get; set; } = true;

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
        [HandlerInfo.Create<DamageHandlerAttribute, Action<DamageInfo>>(handler => OnDamage += handler)];

    /// <summary>A hit by ammunition, which knows its kind of damage.</summary>
    public void ProcessDamage(Character victim, Character? damager, int damage, Ammo ammo) =>
        ProcessDamage(victim, damager, damage, ammo.DamageType, ammo);

    /// <param name="ammo">Its shooter gets the credit, even one who is gone.</param>
    public void ProcessDamage(Character victim, Character? damager, int damage, byte damageType, Ammo? ammo = null)
    {
        if (!IsDamageEnabled)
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

    /// <summary>Applies a damage that is worked out already, whatever is enabled or installed.</summary>
    public void ProcessDamage(in DamageInfo damageInfo)
    {
        var victim = damageInfo.Victim;
        if (victim.Health > 0) // who hits a wreck did not kill it
        {
            victim.DamagerCharacterId = damageInfo.DamagerCharacterId;
            victim.DamagerOwnerId = damageInfo.DamagerOwnerId;
            victim.ReceivedDamageType = damageInfo.DamageType;
        }

        victim.Health = Math.Max(victim.Health - damageInfo.Damage, 0);
        OnDamage?.Invoke(damageInfo);
    }

    /// <summary>One hit.</summary>
    public readonly record struct DamageInfo
    {
        public required Character Victim { get; init; }

        public Character? Damager { get; init; }

        /// <summary>Who gets the credit; 0 for nobody.</summary>
        public byte DamagerOwnerId { get; init; }

        public int DamagerCharacterId { get; init; }

        /// <summary>The health that the victim really lost.</summary>
        public int Damage { get; init; }

        public Ammo? Ammo { get; init; }

        /// <summary>It took all that was left, or there was nothing left.</summary>
        public bool IsDeadly { get; init; }

        /// <summary>The kinds are the game's.</summary>
        public byte DamageType { get; init; }
    }
}
