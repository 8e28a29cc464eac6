/*
 * Sizes the explosion to the flash bang's configured aim radius on creation, not at each spawn.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;

namespace Grimtread.Client.Vehicles.Abilities;

public sealed class FlashBangExplosion : ScaledExplosion
{
    protected override void OnCreated() => Setup(BattleConfigs.Ability<AbilityConfig>(AbilityConfig.Identifier.FlashBang).AimRadius);
}
