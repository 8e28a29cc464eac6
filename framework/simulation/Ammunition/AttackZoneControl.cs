using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

public sealed class AttackZoneControl : AmmoControl
{
    private readonly AmmoExplosion _explosion = new();
    private readonly AmmoDamageOverTime _damageOverTime = new();

    public AttackZoneControl(GameWorld world, AttackZone attackZone)
        : base(world, attackZone)
    {
        ActionFilter = attackZone.AttackZoneConfig.Radius > 0 ? new CircleActionFilter(this) : new DirectRectangleActionFilter(this);
        ActionFilter.Setup();
        _explosion.Setup(this);
        _damageOverTime.Setup(this);
    }

    public override void Update(float dt)
    {
        if (!Ammo.IsAlive)
            return;

        _explosion.Update();
        if (_explosion.IsExploded)
            _damageOverTime.Update();
    }
}
