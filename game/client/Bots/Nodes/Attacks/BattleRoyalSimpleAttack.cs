using Grimtread.Client.Bots.Characters;
using Vek.Core.Time;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Attacks the nearer of an enemy and a power-up box. Boxes are shot without aim error.</summary>
public class BattleRoyalSimpleAttack(IBotEnvironment botEnvironment) : SimpleAttack(botEnvironment, disableAimDeviation: false)
{
    private readonly Stopwatch _updateTargetTimer = new();
    private ICharacter? _target;

    protected override IAttackTarget? GetTarget()
    {
        if (_target is { IsValid: true } && _updateTargetTimer.ElapsedMilliseconds <= UpdateTargetPeriod)
            return _target;

        var enemy = FindEnemy();
        var box = BotEnvironment.ObjectsProvider.GetNearestPowerUpBox(Config.ViewRange);
        _target = SqrDistanceTo(enemy) < SqrDistanceTo(box) ? enemy : box;

        var hasAimError = enemy != null && _target == enemy && HasAimErrorAgainst(enemy);
        Shooting.ShotAngleDeviation = hasAimError ? Config.ShootDeviationAngle : 0;
        Shooting.ShotAngleOffset = hasAimError ? Config.ShootOffsetAngle : 0;
        _updateTargetTimer.Restart();
        return _target;
    }

    protected virtual bool HasAimErrorAgainst(ICharacter enemy) => true;

    private float SqrDistanceTo(ICharacter? character) =>
        character == null ? float.MaxValue : BotEnvironment.SqrDistanceTo(character.Position);
}
