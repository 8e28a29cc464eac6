/*
 * Times an air strike from the throw to the blasts. Setup arms the strike and shows the warning,
 * and OnUpdate then compares Timer with the landing and explosion times to spin the beacon, set it
 * upright and spawn the bombs once at the landing position. OnPosition moves the beacon along its
 * path.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The beacon that calls an air strike: it tumbles to its target, and the bombs follow.</summary>
public sealed class AirSrikeBehavior : ThrownAbilityBehaviour
{
    public Transform SpinningPart = null!;
    public float DefaultAngle = 90f;

    /// <summary>Seconds for half a turn.</summary>
    public float RotationSpeed = 0.3f;

    /// <summary>Seconds before the damage at which the bombs start to fall.</summary>
    public float TimeBeforeExplosion;

    public float TimeAfterExplosion;
    public float TimeBeforeLanding;

    /// <summary>
    /// True from Setup until the bombs are spawned, so that later updates do not spawn them again.
    /// </summary>
    private bool _isExplosionDue;

    protected override bool ArcGrowsWithDistance => false;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        _isExplosionDue = true;
        ShowWarning(ExplosingTime);
    }

    public override void Die(bool spawnExplosion)
    {
        // After an explosion the beacon stays for TimeAfterExplosion seconds; without one the base
        // class ends it directly.
        if (spawnExplosion)
            DieAfter(TimeAfterExplosion);
        else
            base.Die(false);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var isSpinning = LandingTime - Timer > TimeBeforeLanding;
        // With the defaults, 0.15 seconds into the flight gives 90 + 180 * 0.15 / 0.3 = 180
        // degrees. The angle snaps to 0 once TimeBeforeLanding or less remains.
        SpinningPart.LocalRotation = Quaternion.Euler(isSpinning ? DefaultAngle + 180f * Timer / RotationSpeed : 0f, 0f, 0f);
        if (!_isExplosionDue || ExplosingTime - Timer > TimeBeforeExplosion)
            return;

        _isExplosionDue = false;
        Owner.ObjectFactory().SpawnAirStrikeExplosion(LandingPosition);
    }

    protected override void OnPosition(Vector3 position, Vector3 nextPosition)
    {
        Transform.Position = position;
        // A step without horizontal movement gives no heading, so the last rotation is kept.
        if ((nextPosition - position).ToVector2() is { IsZero: false } heading)
            Transform.Rotation = heading.ToRotation();
    }

    protected override void OnLanded() => SpawnLandingDust();
}
