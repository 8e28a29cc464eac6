/*
 * Flies a shot's view straight from the muzzle, copying its position to the simulation's ammo each
 * frame, until a contact, the shot's end or its range ends it.
 */
using Vek.Engine.Hosting;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>View of a shot that is too fast to dodge.</summary>
public class FastAmmoBehaviour : FlyingAmmoBehaviour
{
    private FastAmmo? _fastAmmo;

    public override Ammo Ammo => _fastAmmo!;

    protected override int TargetCharacterId => _fastAmmo!.IsTargetDefined ? _fastAmmo.TargetCharacterId : 0;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        _fastAmmo = (FastAmmo)ammo;
        var shooter = (CharacterBehaviour)owner;
        var muzzle = shooter.GetShootPosition(ammo);
        Launch(shooter, muzzle.ToVector2(), muzzle.y);
        // Needs the StartPosition that Launch sets. AimPoint gives only the direction: from (0, 0)
        // towards (3, 4) with range 20, the view aims at (12, 16).
        AimAt(
            StartPosition + (ammo.AimPoint - StartPosition).Normalized * ammo.AmmoConfig.Range,
            _fastAmmo.IsTargetDefined && _fastAmmo.IsCharacterTargetToHit);
    }

    protected override void OnUpdate()
    {
        if (_fastAmmo == null)
            return;

        Fly(FrameTime.Delta);
        _fastAmmo.Position = Position2d;
        // Range doesn't end a shot marked as hitting a character.
        if (!_fastAmmo.IsAlive || (!_fastAmmo.IsCharacterTargetToHit && RemainingRange <= 0))
            Die(_fastAmmo.IsTargetDefined);
    }
}

public class FlameBehaviour : FastAmmoBehaviour;

public class LaserBehaviour : FastAmmoBehaviour;
