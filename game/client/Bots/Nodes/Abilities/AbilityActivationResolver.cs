using Grimtread.Client.Bots.Characters;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using TrapPoint = Vek.Simulation.Navigation.NavigationConfig.TrapPoint;

namespace Grimtread.Client.Bots.Nodes.Abilities;

/// <summary>The strategies that find a target for each kind of ability and fire it.</summary>
public static class AbilityActivationResolver
{
    /// <param name="isEnemySuitable">Filters the targets of the abilities that are aimed at an enemy.</param>
    public static AbilityActivator Resolve(IBotEnvironment botEnvironment, AbilityConfig config, Func<ICharacter, bool> isEnemySuitable) =>
        config.ConfigId switch
        {
            AbilityConfig.Identifier.Mines => new MinesAttack(botEnvironment, config),
            AbilityConfig.Identifier.Turret => new TurretAttack(botEnvironment, config),
            AbilityConfig.Identifier.SmokeGrenade or AbilityConfig.Identifier.Stealth => new EscapeAttack(botEnvironment, config),
            AbilityConfig.Identifier.TrackedMine => new AnyRangeAttack(botEnvironment, config),
            >= AbilityConfig.Identifier.AirStrike and <= AbilityConfig.Identifier.ChainLightning =>
                new DirectAttack(botEnvironment, config, isEnemySuitable),
            _ => throw new ArgumentOutOfRangeException(nameof(config), config.ConfigId, "Bots have no strategy for this ability"),
        };

    public abstract class AbilityActivator(IBotEnvironment botEnvironment, AbilityConfig abilityConfig)
    {
        private IAttackTarget? _target;

        protected IBotEnvironment BotEnvironment => botEnvironment;

        protected AbilityConfig AbilityConfig => abilityConfig;

        protected BotShooting Shooting { get; } = new(botEnvironment);

        protected float Range => abilityConfig.MaxRange;

        /// <summary>Returns true when the ability was fired.</summary>
        public abstract bool TryUseAbility();

        /// <summary>Returns the cached enemy while it is valid, else the nearest visible one within the range.</summary>
        protected IAttackTarget? GetTarget(float range, Func<ICharacter, bool>? isSuitable = null) => _target is { IsValid: true }
            ? _target
            : _target = botEnvironment.EnemyProvider.GetNearestEnemy(range, isSuitable, onlyVisible: true);

        protected bool Fire(Vector2 aim)
        {
            botEnvironment.AbilityProvider.ActivateAbility(aim);
            return true;
        }

        protected bool FireIfInRange(BotShooting.Info info) => info.IsAttacking && Fire(info.AttackPosition);
    }

    /// <summary>Fires ahead of the bot when it is hurt and an enemy is near.</summary>
    public sealed class EscapeAttack(IBotEnvironment botEnvironment, AbilityConfig abilityConfig)
        : AbilityActivator(botEnvironment, abilityConfig)
    {
        public override bool TryUseAbility()
        {
            var config = BotEnvironment.BotBehaviourConfig;
            return BotEnvironment.GetSelf().HealthRatio <= config.EscapeAttackHealthRatio
                && GetTarget(config.NearRange) != null
                && Fire(BotEnvironment.MoveProvider.MoveVector.Normalized * AbilityConfig.MinRange);
        }
    }

    /// <summary>Fires toward the nearest enemy, however far away it is.</summary>
    public sealed class AnyRangeAttack(IBotEnvironment botEnvironment, AbilityConfig abilityConfig)
        : AbilityActivator(botEnvironment, abilityConfig)
    {
        public override bool TryUseAbility() =>
            GetTarget(float.MaxValue) is { } target && Fire(Shooting.GetAbilityShootInfo(Range, target).AttackPosition);
    }

    /// <summary>Fires at an enemy in range.</summary>
    public sealed class DirectAttack(IBotEnvironment botEnvironment, AbilityConfig abilityConfig, Func<ICharacter, bool> isEnemySuitable)
        : AbilityActivator(botEnvironment, abilityConfig)
    {
        public override bool TryUseAbility() =>
            GetTarget(BotEnvironment.BotBehaviourConfig.ViewRange, isEnemySuitable) is { } target
            && FireIfInRange(Shooting.GetAbilityShootInfo(Range, target));
    }

    /// <summary>Fires at the first of the map's trap points that comes into range, and keeps to that point.</summary>
    public abstract class TrapAttack(IBotEnvironment botEnvironment, AbilityConfig abilityConfig)
        : AbilityActivator(botEnvironment, abilityConfig)
    {
        private TrapPoint? _point;

        public override bool TryUseAbility()
        {
            _point ??= FindPoint(BotEnvironment.GetSelf().Position);
            return _point != null && FireIfInRange(Shooting.GetAbilityShootInfo(Range, _point));
        }

        protected abstract TrapPoint? FindPoint(Vector2 position);
    }

    public sealed class MinesAttack(IBotEnvironment botEnvironment, AbilityConfig abilityConfig) : TrapAttack(botEnvironment, abilityConfig)
    {
        protected override TrapPoint? FindPoint(Vector2 position) => BotEnvironment.MapProvider.GetMinePoint(position, Range);
    }

    public sealed class TurretAttack(IBotEnvironment botEnvironment, AbilityConfig abilityConfig)
        : TrapAttack(botEnvironment, abilityConfig)
    {
        protected override TrapPoint? FindPoint(Vector2 position) => BotEnvironment.MapProvider.GetTurretPoint(position, Range);
    }
}
