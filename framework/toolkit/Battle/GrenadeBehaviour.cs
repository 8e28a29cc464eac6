using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Hosting;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>View of a grenade or mine that flies in an arc, lands and explodes. Derived views override the hooks for each phase.</summary>
public class GrenadeBehaviour : AmmoBehaviour
{
    private const float ServerTimeLerpFactor = 10;

    private ICharacterBehaviour _characterBehaviour = null!; // both are set in Setup
    private Grenade _grenade = null!;
    private bool _armed;
    private bool _triggered;
    private bool _setuped;
    private bool _landed;
    private bool _explosed;

    /// <summary>The peak height of the arc.</summary>
    public float ArcHeight { get; set; } = 5;

    public override Ammo Ammo => _grenade;

    public override ICharacterBehaviour Owner => _characterBehaviour;

    protected Vector3 StartPosition { get; private set; }

    protected Vector3 LandingPosition { get; private set; }

    /// <summary>Seconds since the shot, synchronized with the server. The landing, arming and explosion times use this clock.</summary>
    protected float Timer { get; private set; }

    protected float LandingTime { get; private set; }

    protected float ExplosingTime { get; private set; }

    protected float ArmedTime { get; private set; }

    /// <summary>The value of <see cref="Timer"/> at which the view ends, regardless of its state.</summary>
    protected float DestroyingTime { get; set; }

    /// <summary>Returns the height at a flight progress from 0 to 1: from the muzzle up to the peak and down to the ground.</summary>
    public static float GetArcHeight(float factor, float startHeight, float maxHeight)
    {
        var rise = MathF.Sin(factor * MathF.PI);
        return factor <= 0.5f ? (maxHeight - startHeight) * rise + startHeight : rise * maxHeight;
    }

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        _characterBehaviour = owner;
        _grenade = (Grenade)ammo;
        Transform.Position = StartPosition = ((CharacterBehaviour)owner).GetShootPosition(ammo);
        LandingPosition = ammo.AimPoint.ToVector3();
        (_armed, _triggered, _landed, _explosed) = (false, false, false, false);
        Timer = 0;
        LandingTime = _grenade.LandingAfter;
        ExplosingTime = _grenade.ExplosionAfter;
        ArmedTime = _grenade.LandingAfter + _grenade.GrenadeConfig.TriggerDelay;
        DestroyingTime = _grenade.GrenadeConfig.LifeMaxTime;
        _setuped = true;
    }

    public override bool IsCollisionPossible(ICharacterBehaviour character) => true;

    /// <param name="spawnExplosion">False if it ends without exploding.</param>
    public virtual void Die(bool spawnExplosion)
    {
        Object.SetActive(false);
        if (spawnExplosion)
            SpawnExplosion();

        Release();
        _setuped = false;
    }

    protected override void OnUpdate()
    {
        if (!_setuped)
            return;

        AdvanceTimer(FrameTime.Delta);
        if (!_landed)
            Fly(FrameTime.Delta);
        if (_landed && !_explosed)
            WaitForExplosion();
        if (_setuped && Timer >= DestroyingTime)
            Die(false);
    }

    /// <param name="nextPosition">The position in the next frame.</param>
    protected virtual void OnPosition(Vector3 position, Vector3 nextPosition)
    {
        Transform.Position = position;
        if (nextPosition != position)
            Transform.LookAt(nextPosition);
    }

    protected virtual void OnLanded()
    {
    }

    /// <summary>Called when the mine becomes armed.</summary>
    protected virtual void OnArmed()
    {
    }

    /// <summary>Called when the mine is triggered.</summary>
    protected virtual void OnTriggered()
    {
    }

    protected virtual void SpawnExplosion()
    {
    }

    /// <summary>Advances the timer. A view that was spawned late catches up with the server's time.</summary>
    private void AdvanceTimer(float deltaTime)
    {
        Timer += deltaTime;
        if (_grenade.CreationTimestamp < 1)
            return;

        var serverTimer = (TimeInfo.GlobalTimestamp - _grenade.CreationTimestamp) / 1000f;
        if (serverTimer > Timer)
            Timer = MathOperations.Lerp(Timer, serverTimer, deltaTime * ServerTimeLerpFactor);
    }

    private void Fly(float deltaTime)
    {
        if (Timer <= LandingTime)
        {
            OnPosition(GetArcPosition(Timer), GetArcPosition(Timer + deltaTime));
            return;
        }

        OnPosition(LandingPosition, LandingPosition);
        OnLanded();
        _landed = true;
    }

    private Vector3 GetArcPosition(float time)
    {
        var factor = MathOperations.Clamp01(time / LandingTime);
        var position = Vector3.Lerp(StartPosition, LandingPosition, factor);
        position.y = GetArcHeight(factor, StartPosition.y, ArcHeight);
        return position;
    }

    private void WaitForExplosion()
    {
        if (!_grenade.GrenadeConfig.ExplosionTrigger)
        {
            if (Timer >= ExplosingTime)
                Explode(true);

            return;
        }

        if (!_armed && Timer >= ArmedTime)
        {
            _armed = true;
            OnArmed();
        }

        if (!_triggered && _grenade.Triggered)
        {
            _triggered = true;
            OnTriggered();
        }

        if (!_grenade.IsAlive)
            Explode(_triggered);
    }

    private void Explode(bool spawnExplosion)
    {
        _explosed = true;
        Die(spawnExplosion);
    }
}
