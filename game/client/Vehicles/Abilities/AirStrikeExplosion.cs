using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The falling bombs and the blasts of an air strike.</summary>
public sealed class AirStrikeExplosion : ScaledExplosion
{
    /// <summary>The effect's Euler angles when it strikes the left half of the map.</summary>
    public Vector3 LeftAngle;

    public Vector3 RightAngle;

    public void Launch(Vector3 position) =>
        Transform.SetPositionAndRotation(position, Quaternion.Euler(position.x < 0f ? LeftAngle : RightAngle));

    protected override void OnCreated() => Setup(BattleConfigs.Ability<AbilityConfig>(AbilityConfig.Identifier.AirStrike).AimRadius);
}
