using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Simulates a grenade, which ignores collisions in flight. After landing it explodes on a timer or trigger, and may then deal damage over
/// time.
/// </summary>
public sealed class GrenadeControl : AmmoControl
{
    private readonly Grenade _grenade;
    private readonly AmmoTrigger _trigger = new();
    private readonly AmmoExplosion _explosion = new();
    private readonly AmmoDamageOverTime _damageOverTime = new();

    public GrenadeControl(GameWorld world, Grenade grenade)
        : base(world, grenade)
    {
        _grenade = grenade;
        var config = grenade.GrenadeConfig;
        grenade.CreationTimestamp = Now;
        grenade.LandingAfter = Vector2.Distance(grenade.Position, grenade.AimPoint) / config.Speed;
        grenade.ExplosionAfter = grenade.LandingAfter + config.ExplosionDelay;
        LandingTimestamp = grenade.CreationTimestamp + TimeInfo.ToMilliseconds(grenade.LandingAfter);

        ActionFilter = new CircleActionFilter(this);
        ActionFilter.Setup();
        if (config.ExplosionTrigger)
            _trigger.Setup(this);

        _explosion.Setup(this);
        if (config.DamageOverTimeCount > 0)
            _damageOverTime.Setup(this);
    }

    /// <summary>Landing time as a server timestamp in milliseconds.</summary>
    public long LandingTimestamp { get; }

    public override void Update(float dt)
    {
        if (!_grenade.IsAlive || Now < LandingTimestamp)
            return;

        _trigger.Update();
        if (_trigger.IsTriggered)
        {
            if (!_grenade.Triggered)
            {
                _grenade.Triggered = true;
                _explosion.SetExplode();
            }

            _explosion.Update();
        }

        if (_explosion.IsExploded)
            _damageOverTime.Update();
    }
}
