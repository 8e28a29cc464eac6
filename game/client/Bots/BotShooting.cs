using Grimtread.Client.Bots.Characters;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Time;
using TrapPoint = Vek.Simulation.Navigation.NavigationConfig.TrapPoint;

namespace Grimtread.Client.Bots;

/// <summary>Calculates whether a target is in range and in the line of fire, and where to aim, with a wandering aim error.</summary>
public sealed class BotShooting(IBotEnvironment botEnvironment)
{
    private const float PreAimRangeFactor = 1.5f;

    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private readonly bool _isArcShooting = botEnvironment.GetVehicle()?.VehicleConfig.Aim == AimType.Position;

    /// <summary>The amplitude of the aim wobble, in degrees.</summary>
    public float ShotAngleDeviation { get; set; } = botEnvironment.BotBehaviourConfig.ShootDeviationAngle;

    /// <summary>The constant aim error, in degrees.</summary>
    public float ShotAngleOffset { get; set; } = botEnvironment.BotBehaviourConfig.ShootOffsetAngle;

    /// <summary>The aim wobble, from -1 to 1: a fast oscillation on top of a slow one.</summary>
    private float Wobble
    {
        get
        {
            var time = _timer.ElapsedMilliseconds;
            return (float)(0.3 * Math.Sin(time * 0.0075) + 0.7 * Math.Sin(time * 0.002));
        }
    }

    /// <summary>Returns how to aim the gun at the target. <see cref="Info.AttackPosition"/> is a position on the battle plane.</summary>
    public Info GetShootInfo(float attackRange, IAttackTarget target)
    {
        var from = botEnvironment.GetSelf().Position;
        var delta = target.Position - from;
        if (!IsWithin(delta, attackRange))
            return new Info(false, _isArcShooting || IsWithin(delta, attackRange * PreAimRangeFactor), target.Position);

        var attackPosition = from + delta.Rotated(ShotAngleOffset + ShotAngleDeviation * Wobble);
        return new Info(true, _isArcShooting || CanHit(from, target.Position), attackPosition);
    }

    /// <summary>
    /// Returns how to aim an ability at the target. <see cref="Info.AttackPosition"/> is relative to the bot and clamped to the range.
    /// </summary>
    public Info GetAbilityShootInfo(float attackRange, IAttackTarget target)
    {
        var delta = target.Position - botEnvironment.GetSelf().Position;
        return IsWithin(delta, attackRange) ? AimAbility(delta) : new Info(false, false, delta.Normalized * attackRange);
    }

    /// <summary>
    /// Returns how to aim an ability that places a mine or a turret. <see cref="Info.AttackPosition"/> is relative to the bot.
    /// </summary>
    public Info GetAbilityShootInfo(float attackRange, TrapPoint target)
    {
        var delta = new Vector2(target.X, target.Y) - botEnvironment.GetSelf().Position;
        return IsWithin(delta, attackRange) ? AimAbility(delta) : default;
    }

    public bool CanHit(Vector2 attackerPosition, Vector2 attackPosition) => !botEnvironment.HasObstacle(attackerPosition, attackPosition);

    private static bool IsWithin(Vector2 delta, float range) => delta.SqrLength < range * range;

    private Info AimAbility(Vector2 delta)
    {
        var from = botEnvironment.GetSelf().Position;
        var aim = delta.Rotated(ShotAngleDeviation * Wobble);
        return new Info(true, _isArcShooting || CanHit(from, from + aim), aim);
    }

    /// <param name="IsAttacking">The target is in range.</param>
    /// <param name="IsAiming">The bot should point its weapon at <paramref name="AttackPosition"/>.</param>
    public readonly record struct Info(bool IsAttacking, bool IsAiming, Vector2 AttackPosition);
}
