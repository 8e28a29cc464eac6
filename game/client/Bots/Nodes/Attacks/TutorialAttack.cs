/*
 * Scripts when a bot shoots in the tutorial. Each tick finds a target, aims, and then starts a
 * burst, ends it, or lets it run on. A burst ends when aiming no longer allows an attack or its
 * shoot time is used up; only the second case marks the first burst as completed.
 */
using Grimtread.Client.Bots.Characters;
using Vek.Core.Collections;
using Vek.Core.Numbers;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>The first battle's scripted shooter: after its first burst it only fires at a fully healed player.</summary>
public sealed class TutorialAttack : AttackNode
{
    private const float SparedHealthRatio = 0.5f;

    private static readonly Range<int> ShotDelayInMsRange = new(1000, 1500);

    private readonly long _shootTimeInMs;
    private readonly Stopwatch _shotTimer = new();
    private long _currentDelayInMs;
    private bool _isShootingCompleted;

    public TutorialAttack(IBotEnvironment botEnvironment, long shootTimeInMs) : base(botEnvironment)
    {
        _shootTimeInMs = shootTimeInMs;
        UpdateTargetPeriod = 300;
    }

    public override Result Process()
    {
        if (GetTarget() is not ICharacter target)
            return Result.Fail;

        // The completed flag is never cleared, so from then on a damaged target leaves the node
        // running without aiming.
        if (_isShootingCompleted && !target.HealthRatio.IsApproximatelyEqual(1))
            return Result.Running;

        var info = Aim(target);
        if (!info.IsAttacking)
        {
            EndBurst();
        }
        else if (ShotDelayTimer.ElapsedMilliseconds >= _currentDelayInMs)
        {
            Attack.StartAttack(info.AttackPosition);
            ShotDelayTimer.Reset();
            _shotTimer.Start();
        }
        else if (_shotTimer.ElapsedMilliseconds >= _shootTimeInMs)
        {
            EndBurst();
            _isShootingCompleted = true;
        }

        // Redrawn on each tick that gets here, so only the first such tick compares against the
        // initial zero delay.
        _currentDelayInMs = Random.Instance.Range(ShotDelayInMsRange);
        return Result.Running;
    }

    /// <summary>
    /// The comparison is strict: a character at exactly half health is already spared.
    /// </summary>
    protected override bool CheckIsEnemySuitable(ICharacter character) => character.HealthRatio > SparedHealthRatio;

    private void EndBurst()
    {
        Attack.StopAttack();
        _shotTimer.Reset();
    }
}
