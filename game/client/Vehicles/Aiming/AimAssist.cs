using Grimtread.Client.Battle.Characters;
using Grimtread.Model.Rules;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Client;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Picks an enemy among the visible character views and nudges an aim toward it.</summary>
public static class AimAssist
{
    private const float DefaultAmmoSpeed = 15f;
    private const float LeadFactor = 0.85f;

    public enum AimType
    {
        /// <summary>The target that is best aligned with the current aim.</summary>
        Angle = 0,

        /// <summary>The target that is nearest to the search point.</summary>
        Distance = 1,
    }

    private static GameConfigModel.AimAssistModel Settings => BattleConfigs.Game.AimAssist;

    /// <summary>Returns the best enemy, or null. Of equal ones the first wins.</summary>
    /// <param name="searchRange">Measured from the shooter.</param>
    /// <param name="searchAngleLimit">Degrees off the shooter's aim.</param>
    /// <param name="searchOffset">From the shooter to the point from which <see cref="AimType.Distance"/> is measured.</param>
    /// <param name="canReach">Takes the shooter's and an enemy's position. Null ignores obstacles.</param>
    public static StandardCharacterBehaviour? GetTarget(
        AimType aimType, ICharacterBehaviour shooter, Range<float> searchRange,
        float searchAngleLimit = 180f, Vector2 searchOffset = default,
        Func<Vector2, Vector2, bool>? canReach = null)
    {
        var (from, aim) = (shooter.Position2d, shooter.Character.Aim);
        var bestScore = aimType == AimType.Angle ? MathF.Cos(Settings.MaxSnapAngle * Vector2.Deg2Rad) : float.NegativeInfinity;
        StandardCharacterBehaviour? best = null;
        var views = CharacterObjectManager.Instance.Characters;
        for (var i = 0; i < views.Count; i++)
        {
            var view = views[i];
            if (!view.IsAlive || !view.IsVisible || view.Character.TeamIndex == shooter.Character.TeamIndex)
                continue;

            var offset = view.Character.Position - from;
            if (offset.Length > searchRange.Max || offset.Length < searchRange.Min
                || (searchAngleLimit < 180f && Vector2.Angle(aim, offset) > searchAngleLimit))
                continue;

            var score = aimType == AimType.Angle
                ? Vector2.Dot(aim, offset.Normalized)
                : -Vector2.SqrDistance(view.Position2d, from + searchOffset);
            if (score > bestScore && (canReach == null || canReach(from, view.Character.Position)))
                (best, bestScore) = (view, score);
        }

        return best;
    }

    public static bool CanShot(Vector2 from, Vector2 to) => LineOfFire.FindObstacle(from, to) == null;

    public static Vector2 CorrectAttackDirection(Vector2 inputDirection, VehicleBehaviour shooter, float maxRange) =>
        GetTarget(AimType.Angle, shooter, new Range<float>(0f, maxRange)) is { } target
            ? SnapDirectionOnTarget(inputDirection, target.Position2d - shooter.Position2d)
            : inputDirection;

    /// <summary>Applies aim assist to an aim point, given as an offset from the shooter: pulls it onto an enemy near it.</summary>
    public static Vector2 CorrectAttackPosition(Vector2 aimOffset, VehicleBehaviour shooter, Range<float> range, float maxAngle)
    {
        if (GetTarget(AimType.Distance, shooter, range, maxAngle, aimOffset) is not { } target)
            return aimOffset;

        var toTarget = target.Position2d - shooter.Position2d;
        var (miss, maxMiss) = (Vector2.SqrDistance(toTarget, aimOffset), Settings.MaxSnapDistance * Settings.MaxSnapDistance);
        return miss < maxMiss
            ? Vector2.Lerp(aimOffset, toTarget, MathF.Pow(1f - miss / maxMiss, 1f / Settings.PositionSnapPower))
            : aimOffset;
    }

    public static Vector2 SnapDirectionOnTarget(Vector2 aimDirection, Vector2 toTarget)
    {
        var (angle, maxAngle) = (Vector2.SignedAngle(aimDirection, toTarget), Settings.MaxSnapAngle);
        if (MathF.Abs(angle) >= maxAngle)
            return aimDirection;

        var remaining = MathF.Pow(MathF.Abs(angle) / maxAngle, Settings.DirectionSnapPower) * maxAngle;
        return aimDirection.Rotated(angle - PlaneMath.Sign(angle) * remaining);
    }

    /// <summary>Returns the offset at which to fire at the nearest enemy, leading its motion; without an enemy, the given aim.</summary>
    public static Vector2 LockOnNearestTarget(
        Vector2 aim, ICharacterBehaviour shooter, Range<float> range, float maxAngle, float ammoSpeed,
        Func<Vector2, Vector2, bool>? canReach)
    {
        if (GetTarget(AimType.Distance, shooter, range, maxAngle, Vector2.Zero, canReach) is { } target)
        {
            var toTarget = target.Position2d - shooter.Position2d;
            aim = toTarget + target.Velocity * (toTarget.Length / (ammoSpeed > 0f ? ammoSpeed : DefaultAmmoSpeed) * LeadFactor);
        }

        if (aim.Length > range.Max || aim.Length < range.Min)
            aim = shooter.Direction2d * (aim.Length > range.Max ? range.Max : range.Min);

        return aim.LimitAngle(shooter.Direction2d, maxAngle);
    }
}
