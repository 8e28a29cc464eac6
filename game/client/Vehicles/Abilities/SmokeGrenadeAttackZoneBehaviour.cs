/*
 * Places a ring at the shot's aim point, with the ability's aim radius and the owner's shot
 * colour.
 */
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The ring around the area in which smoke deals damage.</summary>
public sealed class SmokeGrenadeAttackZoneBehaviour : AttackZoneBehaviour
{
    public ColorizableZoneEffect Zone = null!;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        // Follows base.Setup, so the aim point wins over a position set there.
        Zone.Transform.Position = ammo.AimPoint.ToVector3();
        Zone.Setup(BattleConfigs.Ability<AbilityConfig>(ammo).AimRadius, owner.ShotColor());
    }
}
