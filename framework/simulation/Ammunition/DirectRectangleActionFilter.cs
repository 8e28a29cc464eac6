using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.World;
using static Vek.Simulation.World.FixtureSystem;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Finds enemies along three parallel rays (both edges and the center) from an attack zone's start toward its aim point. The first obstacle
/// on the center ray at setup limits the length of all three.
/// </summary>
public sealed class DirectRectangleActionFilter : IActionFilter
{
    private const int RaysAmount = 3;

    private readonly AmmoControl _ammoControl;
    private readonly Vector2[] _startPositions = new Vector2[RaysAmount];
    private readonly Vector2[] _finishPositions = new Vector2[RaysAmount];
    private readonly List<Character> _victims = [];
    private readonly RaycastHandler _onHit; // cached: a zone may scan every tick

    public DirectRectangleActionFilter(AmmoControl ammoControl)
    {
        _ammoControl = ammoControl;
        _onHit = OnHit;
    }

    public void Setup()
    {
        if (_ammoControl.Ammo is not AttackZone zone)
        {
            Log.Error("DirectRectangleAttackHandler does not support ammo config id: " + _ammoControl.Ammo.AmmoConfig.ConfigId);
            return;
        }

        var (length, width) = (zone.AttackZoneConfig.Size.x, zone.AttackZoneConfig.Size.y);
        var start = zone.StartPosition;
        var direction = (zone.AimPoint - start).Normalized;
        var end = start + direction * length;
        _ammoControl.World.FixtureSystem.RayCast(start, end, Fixture.Type.Obstacle, (_, intersection) =>
        {
            end = intersection;
            return Result.Stop;
        });
        var ray = end - start;
        zone.FillRatio = MathF.Min(1, ray.Length / length);

        var side = direction.PerpendicularClockwise() * (width * 0.5f);
        for (var i = 0; i < RaysAmount; i++)
        {
            _startPositions[i] = start + side * (i - 1);
            _finishPositions[i] = _startPositions[i] + ray;
        }
    }

    public List<Character> Scan()
    {
        _victims.Clear();
        for (var i = 0; i < RaysAmount; i++)
            _ammoControl.World.FixtureSystem.RayCast(_startPositions[i], _finishPositions[i], Fixture.Type.Character, _onHit);

        return _victims;
    }

    private Result OnHit(Fixture fixture, Vector2 intersection)
    {
        var character = (Character)fixture.Owner;
        if (DamageSystem.IsEnemy(_ammoControl.TeamIndex, character) && !_victims.Contains(character))
            _victims.Add(character);

        return Result.Continue;
    }
}
