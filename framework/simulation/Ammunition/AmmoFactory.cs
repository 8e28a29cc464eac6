using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>Makes what a configuration asks for, by its exact class, and numbers the shots of one world.</summary>
public sealed class AmmoFactory(GameWorld world)
{
    private int _ammoCounter;

    /// <summary>Installed by a game that fires a <see cref="CustomAmmoConfig"/>.</summary>
    public Func<short, CustomAmmoConfig, Ammo?>? CustomAmmo { get; set; }

    public Func<GameWorld, Ammo, AmmoControl?>? CustomAmmoControl { get; set; }

    /// <summary>None for a kind that nobody makes; its number is used up all the same.</summary>
    public Ammo? CreateAmmo(AmmoConfig config)
    {
        var ammoId = unchecked((short)++_ammoCounter);
        return config.GetType() == typeof(CustomAmmoConfig) ? CustomAmmo?.Invoke(ammoId, (CustomAmmoConfig)config) : null;
    }

    public AmmoControl? CreateAmmoControl(Ammo ammo) => CustomAmmoControl?.Invoke(world, ammo);

    /// <summary>Fails for the game's own kinds: the clients do not hear of them.</summary>
    public static AmmoReporter CreateAmmoReporter(Ammo ammo) =>
        throw new NotSupportedException("Cannot create reporter for " + ammo.GetType().Name);
}
