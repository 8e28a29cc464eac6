/*
 * Shows an attack zone that stays where it starts: Setup places the view and starts a timer, whose
 * ticks poll the zone and call Die once it is no longer alive.
 */
using Vek.Core.Scheduling;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>View of a damaging area. Ends when the server's attack zone does.</summary>
public class AttackZoneBehaviour : AmmoBehaviour
{
    private readonly TimingUpdate _updateTiming;
    private ICharacterBehaviour _owner = null!; // set in Setup

    public AttackZoneBehaviour() => _updateTiming = new TimingUpdate(OnTick, instantStart: false);

    public override Ammo Ammo => AttackZone;

    public override ICharacterBehaviour Owner => _owner;

    protected AttackZone AttackZone { get; private set; } = null!;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        // Must be set before the timer starts, because OnTick reads AttackZone.IsAlive.
        AttackZone = (AttackZone)ammo;
        _owner = owner;
        ammo.Position = ammo.StartPosition;
        Transform.LookAlong(ammo.AimPoint - ammo.StartPosition);
        Position2d = ammo.Position;
        _updateTiming.Start();
    }

    public override bool IsCollisionPossible(ICharacterBehaviour character) => false;

    public virtual void Die()
    {
        Object.SetActive(false);
        Release();
    }

    protected override void OnDisabled() => _updateTiming.Stop();

    private void OnTick(int elapsedMs)
    {
        if (!_updateTiming.IsRunning || AttackZone.IsAlive)
            return;

        // Stopped before Die, because Release may hand the view to DestroyHandler for reuse, and
        // the timer should then stay idle until the next Setup starts it.
        _updateTiming.Stop();
        Die();
    }
}
