using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Aims at the nearest enemy in the line of fire and, after a reaction delay, holds the trigger while it is in range.</summary>
public class SimpleAttack : AttackNode
{
    private long _currentShotDelayInMs;

    public SimpleAttack(IBotEnvironment botEnvironment, bool disableAimDeviation) : base(botEnvironment)
    {
        FirstShotDelayInMs = TimeInfo.ToMilliseconds(Config.FirstShootDelay);
        CommonShotsDelayInMs = TimeInfo.ToMilliseconds(Config.CommonShootDelay);
        if (disableAimDeviation)
            (Shooting.ShotAngleDeviation, Shooting.ShotAngleOffset) = (0, 0);
    }

    protected long FirstShotDelayInMs { get; init; }

    protected long CommonShotsDelayInMs { get; init; }

    /// <summary>Whether the node fails once the ability is due, so that the selector moves on to the ability node.</summary>
    protected bool YieldsToAbility { get; init; } = true;

    public override Result Process()
    {
        if (GetTarget() is not { } target || (YieldsToAbility && BotEnvironment.UpdateAbilityDelay()))
            return Result.Fail;

        var info = Aim(target);
        if (info.IsAttacking)
            UpdateTrigger(info.AttackPosition);
        else
            ReleaseTrigger();

        return Result.Running;
    }

    /// <summary>Called in every tick in which the target is in range.</summary>
    protected virtual void UpdateTrigger(Vector2 attackPosition) => TryPullTrigger(attackPosition);

    protected bool TryPullTrigger(Vector2 attackPosition)
    {
        if (ShotDelayTimer.ElapsedMilliseconds < _currentShotDelayInMs)
            return false;

        Attack.StartAttack(attackPosition);
        _currentShotDelayInMs = CommonShotsDelayInMs;
        ShotDelayTimer.Reset();
        return true;
    }

    protected void ReleaseTrigger()
    {
        _currentShotDelayInMs = FirstShotDelayInMs;
        Attack.StopAttack();
    }
}
