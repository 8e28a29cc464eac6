using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Attacks the bot's last attacker, or else the nearer of an enemy and a power-up box. Boxes are shot without aim error.</summary>
public class BattleRoyalSimpleAttack(IBotEnvironment botEnvironment) : SimpleAttack(botEnvironment, disableAimDeviation: false)
{
    protected override IAttackTarget? FindTarget()
    {
        var attacker = FindAttacker();
        var enemy = attacker ?? FindEnemy();
        var box = attacker == null ? FindBox() : null;
        var target = SqrDistanceTo(enemy) < SqrDistanceTo(box) ? enemy : box;

        var hasAimError = enemy != null && target == enemy && HasAimErrorAgainst(enemy);
        Shooting.ShotAngleDeviation = hasAimError ? Config.ShootDeviationAngle : 0;
        Shooting.ShotAngleOffset = hasAimError ? Config.ShootOffsetAngle : 0;
        return target;
    }

    protected virtual bool HasAimErrorAgainst(ICharacter enemy) => true;

    private ICharacter? FindAttacker() =>
        BotEnvironment.EnemyProvider.Attacker is { } attacker && SqrDistanceTo(attacker) < Range * Range && CheckIsEnemySuitable(attacker)
            ? attacker
            : null;

    private ICharacter? FindBox() =>
        BotEnvironment.ObjectsProvider.GetNearestPowerUpBox(Config.ViewRange) is { } box && BotEnvironment.HasClearLineTo(box) ? box : null;

    private float SqrDistanceTo(ICharacter? character) =>
        character == null ? float.MaxValue : BotEnvironment.SqrDistanceTo(character.Position);
}
