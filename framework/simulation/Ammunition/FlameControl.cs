using System.Diagnostics.CodeAnalysis;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

public sealed class FlameControl(GameWorld world, Flame flame) : FastAmmoControl(world, flame)
{
    private readonly FlameConfig _flameConfig = flame.FlameConfig;

    // The shooter's multiplier before charging, kept because the charge is reapplied after each pierced victim.
    private float? _damageMultiplier;

    protected override bool WillHitAnything([NotNullWhen(true)] out Fixture? collisionFixture, out Vector2 collisionPoint)
    {
        if (flame.ExtendedUserData is { } charge)
            ApplyCharge(charge);

        // After piercing a victim, the cone continues at the width that it has reached there.
        var passedPart = flame.Position == StartPosition ? 0 : Vector2.Distance(StartPosition, flame.Position) / _flameConfig.Range;
        var width = MathOperations.Lerp(_flameConfig.StartWidth, _flameConfig.FinishWidth, passedPart);
        var fan = new FixtureSystem.RayArea(flame.Position, width, FinishPosition, _flameConfig.FinishWidth, _flameConfig.RaysCount);
        collisionFixture = FindOnPath(fan, out collisionPoint);
        return collisionFixture != null;
    }

    /// <summary>
    /// Applies the charge claimed by the client, clamped to the weapon's limits. The range and angle are written to the shared config, so
    /// they also affect the shooter's later flames until one is charged differently.
    /// </summary>
    private void ApplyCharge(DataTable charge)
    {
        var range = GetClaim(charge, ChargeKeys.Range, _flameConfig.MaxChargedRange);
        if (range > 0)
        {
            _flameConfig.Range = range;
            Range = range;
            FinishPosition = StartPosition + flame.Velocity.Normalized * range;
        }

        var angle = GetClaim(charge, ChargeKeys.Angle, _flameConfig.MaxChargedAngle);
        if (angle > 0)
        {
            _flameConfig.RaysCount = Math.Max(FlameConfig.MinRaysCount, (int)(angle * 0.125f));
            _flameConfig.FinishWidth = _flameConfig.Range * 2 * MathF.Tan(angle * Vector2.Deg2Rad * 0.5f);
        }

        _damageMultiplier ??= flame.DamageMultiplier;
        var damage = GetClaim(charge, ChargeKeys.Damage, _flameConfig.MaxChargedDamage * _damageMultiplier.Value);
        if (damage > 0)
            flame.DamageMultiplier = damage;
    }

    /// <summary>Returns a claimed value clamped to the limit, or 0 if it is missing or invalid.</summary>
    private static float GetClaim(DataTable charge, byte key, float limit) =>
        charge.TryGetValue(key, out var value) && value is float claim && float.IsFinite(claim) ? Math.Clamp(claim, 0, limit) : 0;
}
