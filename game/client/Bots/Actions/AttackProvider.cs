using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Actions;

public sealed class AttackProvider(IBotEnvironment botEnvironment) : IAttackProvider
{
    public void StartAim(Vector2 targetPosition) => botEnvironment.GetSelf().StartAim(targetPosition);

    public void StopAim() => botEnvironment.ActiveCharacter?.StopAim();

    public void StartAttack(Vector2 targetPosition)
    {
        StartAim(targetPosition);
        botEnvironment.GetSelf().StartAttack(targetPosition);
    }

    public void StopAttack() => botEnvironment.ActiveCharacter?.StopAttack();
}
