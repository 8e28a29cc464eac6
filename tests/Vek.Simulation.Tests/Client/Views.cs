/*
 * Lets a client run without graphics: each view keeps the character or shot that Setup hands it
 * and leaves the drawing calls empty. ScriptedPlayer registers the factories that make them.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;

namespace Vek.Simulation.Tests.Client;

/// <summary>A character view that renders nothing.</summary>
internal sealed class VehicleView : ICharacterBehaviour
{
    public bool IsAlive { get; private set; }

    /// <summary>
    /// Null until Setup, which must come before the first read.
    /// </summary>
    public Character Character { get; private set; } = null!;

    /// <summary>
    /// False even for the vehicle of this client's own player.
    /// </summary>
    public bool IsHeroOwner => false;

    public Vector2 Position2d { get; set; }

    public Vector2 Direction2d { get; set; }

    public void Setup(Character character) => (Character, IsAlive) = (character, true);

    public void Shoot(IAmmoBehaviour ammo)
    {
    }

    public void AimDuringPeriod(Vector2 direction)
    {
    }

    public void Die() => IsAlive = false;
}

/// <summary>A shot view that renders nothing.</summary>
internal sealed class ShotView : IAmmoBehaviour
{
    public Ammo Ammo { get; private set; } = null!;

    public ICharacterBehaviour Owner { get; private set; } = null!;

    public void Setup(ICharacterBehaviour owner, Ammo ammo) => (Owner, Ammo) = (owner, ammo);

    /// <summary>
    /// Rules out hits on characters as far as this view is asked.
    /// </summary>
    public bool IsCollisionPossible(ICharacterBehaviour character) => false;
}
