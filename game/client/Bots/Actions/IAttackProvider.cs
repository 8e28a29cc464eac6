using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Actions;

/// <summary>Relays aim and fire commands to the bot's character. Stopping also works without a character.</summary>
public interface IAttackProvider
{
    void StartAim(Vector2 targetPosition);

    void StopAim();

    void StartAttack(Vector2 targetPosition);

    void StopAttack();
}
