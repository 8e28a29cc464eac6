using Grimtread.Client.Bots.Actions;
using Grimtread.Client.Bots.Characters;
using Grimtread.Model.Bots;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>The target choice and aiming that all attack nodes share. They never move the bot, and fail without a target.</summary>
public abstract class AttackNode : EndPoint
{
    private readonly Stopwatch _updateTargetTimer = new();
    private IAttackTarget? _target;

    protected AttackNode(IBotEnvironment botEnvironment)
    {
        BotEnvironment = botEnvironment;
        Shooting = new BotShooting(botEnvironment);
        IsEnemySuitable = CheckIsEnemySuitable;
        UpdateTargetPeriod = TimeInfo.ToMilliseconds(Config.CheckTargetPeriod);
    }

    protected IBotEnvironment BotEnvironment { get; }

    protected BotBattleBehaviourConfig Config => BotEnvironment.BotBehaviourConfig;

    protected IAttackProvider Attack => BotEnvironment.AttackProvider;

    protected BotShooting Shooting { get; }

    protected float Range => BotEnvironment.GetSelf().Range;

    /// <summary>Measures how long the bot has been aiming since its last shot.</summary>
    protected Stopwatch ShotDelayTimer { get; init; } = new();

    /// <summary>Milliseconds for which a valid target is kept.</summary>
    protected long UpdateTargetPeriod { get; init; }

    private Func<ICharacter, bool> IsEnemySuitable { get; }

    public override void OnEnter()
    {
        base.OnEnter();
        _updateTargetTimer.Restart();
    }

    public override void OnExit()
    {
        base.OnExit();
        Attack.StopAim();
        Attack.StopAttack();
    }

    protected virtual IAttackTarget? GetTarget()
    {
        if (_target is { IsValid: true } && _updateTargetTimer.ElapsedMilliseconds <= UpdateTargetPeriod)
            return _target;

        _updateTargetTimer.Restart();
        return _target = FindTarget();
    }

    protected void ClearTarget() => _target = null;

    protected virtual IAttackTarget? FindTarget() => FindEnemy();

    protected virtual bool CheckIsEnemySuitable(ICharacter character) => BotEnvironment.HasClearLineTo(character);

    protected ICharacter? FindEnemy() => BotEnvironment.EnemyProvider.GetNearestEnemy(Config.ViewRange, IsEnemySuitable, onlyVisible: true);

    /// <summary>Points the weapon at the target if it can be aimed at; the shot delay only runs meanwhile.</summary>
    protected BotShooting.Info Aim(IAttackTarget target)
    {
        var info = Shooting.GetShootInfo(Range, target);
        if (info.IsAiming)
        {
            Attack.StartAim(info.AttackPosition);
            ShotDelayTimer.Start();
        }
        else
        {
            Attack.StopAim();
            ShotDelayTimer.Stop();
        }

        return info;
    }
}
