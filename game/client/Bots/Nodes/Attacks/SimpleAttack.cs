using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>
/// Aims at the nearest enemy in the line of fire and, after a reaction delay, holds the trigger while it is in range. After a short
/// interruption, such as a change of branch, it goes on without a delay.
/// </summary>
public class SimpleAttack : AttackNode
{
    private const long MaxInterruptionInMs = 500;

    private long _currentShotDelayInMs;
    private bool _isTriggerHeld;

    public SimpleAttack(IBotEnvironment botEnvironment, bool disableAimDeviation) : base(botEnvironment)
    {
        ShotDelayTimer = botEnvironment.CharacterShootDelayTimer;
        FirstShotDelayInMs = TimeInfo.ToMilliseconds(Config.FirstShootDelay);
        CommonShotsDelayInMs = TimeInfo.ToMilliseconds(Config.CommonShootDelay);
        if (disableAimDeviation)
            (Shooting.ShotAngleDeviation, Shooting.ShotAngleOffset) = (0, 0);
    }

    protected long FirstShotDelayInMs { get; init; }

    protected long CommonShotsDelayInMs { get; init; }

    public override void OnExit()
    {
        Interrupt();
        base.OnExit();
    }

    public override Result Process()
    {
        if (GetTarget() is not { } target)
        {
            Attack.StopAim();
            Interrupt();
            return Result.Fail;
        }

        var info = Aim(target);
        if (info.IsAttacking && info.IsAiming)
        {
            UpdateTrigger(info.AttackPosition);
            return Result.Running;
        }

        Interrupt();
        ClearTarget(); // another enemy may be in range and in sight
        return Result.Running;
    }

    /// <summary>Called in every tick in which the target is in range.</summary>
    protected virtual void UpdateTrigger(Vector2 attackPosition)
    {
        var isResuming = BotEnvironment.SinceCeaseFire is { IsRunning: true, ElapsedMilliseconds: < MaxInterruptionInMs };
        if (!isResuming)
        {
            if (ShotDelayTimer.ElapsedMilliseconds < _currentShotDelayInMs)
                return;

            BotEnvironment.SinceBurstStart.Restart();
        }

        Attack.StartAttack(attackPosition);
        _isTriggerHeld = true;
        _currentShotDelayInMs = CommonShotsDelayInMs;
        ShotDelayTimer.Reset();
        BotEnvironment.SinceCeaseFire.Reset();
    }

    protected void ReleaseTrigger()
    {
        _currentShotDelayInMs = FirstShotDelayInMs;
        Attack.StopAttack();
        _isTriggerHeld = false;
    }

    private void Interrupt()
    {
        if (_isTriggerHeld)
            BotEnvironment.SinceCeaseFire.Restart();
        ReleaseTrigger();
    }
}
