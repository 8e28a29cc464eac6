/*
 * Shows the landing warning from the throw on, and at the landing raises dust and spawns a burning
 * area that follows this shot's life.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Grimtread.Client.Vehicles.Abilities;

public sealed class NapalmBehaviour : ThrownAbilityBehaviour
{
    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        ShowWarning(LandingTime);
    }

    protected override void OnLanded()
    {
        SpawnLandingDust();
        Owner.ObjectFactory().SpawnNapalmExplosion(LandingPosition)?.Setup(Ammo, ShotColor);
    }
}
