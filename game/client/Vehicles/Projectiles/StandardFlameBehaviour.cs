using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>The team-coloured core of one burst of flame. The jet around it belongs to the muzzle.</summary>
public sealed class StandardFlameBehaviour : FlameBehaviour
{
    public AmmoTeamColorizer? Colorizer;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        Colorizer?.Setup(owner);
        base.Setup(owner, ammo);
    }
}
