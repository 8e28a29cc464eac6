using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.World;
using static Vek.Simulation.World.FixtureSystem;

namespace Vek.Simulation.Ammunition;

/// <summary>Finds enemies within the explosion radius of the aim point.</summary>
public sealed class CircleActionFilter : IActionFilter
{
    private readonly AmmoControl _ammoControl;
    private readonly Circle _actionArea = new(Vector2.Zero, 0);
    private readonly List<Character> _victims = [];
    private readonly ScanHandler _onFound; // cached: a mine scans every tick

    public CircleActionFilter(AmmoControl ammoControl)
    {
        _ammoControl = ammoControl;
        _onFound = OnFound;
    }

    public void Setup()
    {
        _actionArea.CenterPosition = _ammoControl.Ammo.AimPoint;
        _actionArea.Radius = _ammoControl.Ammo.AmmoConfig.ExplosionRadius;
    }

    public List<Character> Scan()
    {
        _victims.Clear();
        _ammoControl.World.FixtureSystem.Scan(_actionArea, Fixture.Type.Character, _onFound);
        return _victims;
    }

    private Result OnFound(Fixture fixture)
    {
        var character = (Character)fixture.Owner;
        if (character.CharacterId != _ammoControl.Ammo.OwnerCharacterId && DamageSystem.IsEnemy(_ammoControl.TeamIndex, character))
            _victims.Add(character);

        return Result.Continue;
    }
}
