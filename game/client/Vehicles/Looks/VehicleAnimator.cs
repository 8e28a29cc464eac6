using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Vehicles.Wrecks;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Toolkit.Battle;
using Factors = Grimtread.Client.ClientConfig.VehicleAnimation;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>
/// Sways the hull with acceleration, recoil and hits, and flashes it when it is hit. All of it is done with shader values.
/// </summary>
public sealed class VehicleAnimator : VehiclePart
{
    private const float HitSwell = 0.14f;
    private const float MinBounceValue = 0.001f;
    private static readonly ValueName BounceDataX = "_BounceDataX";
    private static readonly ValueName BounceDataY = "_BounceDataY";
    private static readonly ValueName BounceDataZ = "_BounceDataZ";
    private static readonly ValueName BounceDataW = "_BounceDataW";
    private static readonly Curve BounceCurve = new(new(0f, 0f, 0f, 9f), new(0.18f, 1f), new(0.62f, -0.25f), new(1f, 0f));

    public Renderer[] AnimatedObjects = [];

    /// <summary>The hull's lean on a shot, in radians. A positive value leans it away from the shot's direction.</summary>
    public float ShotBounceAmplitude = 0.12f;

    public float ShotBounceDuration = 0.4f;
    public float HitBounceAmplitude = -0.2f;
    public float HitBounceDuration = 0.35f;

    private readonly BounceResolver _bounces = new();
    private readonly SwayChannel _front = new(0.12f * Factors.FrontBounceAmplitude, Factors.FrontBounceLerp);
    private readonly SwayChannel _side = new(0.09f * Factors.SideBounceAmplitude, Factors.SideBounceLerp);
    private HitFlash _flash = null!;
    private Vector2 _previousPosition;

    protected override void OnCreated()
    {
        base.OnCreated();
        _flash = new HitFlash([.. AnimatedObjects.Select(renderer => renderer.Material!)], "JUMP", HitSwell);
        foreach (var renderer in AnimatedObjects)
            renderer.Material!.SetFloat("_ColorAffect", Factors.ColorAffect);

        Behaviour.OnRegularShoot += OnRegularShoot;
        Behaviour.OnHit += OnHit;
        Behaviour.OnHitCollision += OnHit;
    }

    protected override void OnDestroyed() => _flash.Dispose();

    protected override void OnSetup()
    {
        _previousPosition = Behaviour.Position2d;
        _bounces.Clear();
        _front.Reset();
        _side.Reset();
    }

    protected override void OnViewFixedUpdate(float deltaTime)
    {
        _bounces.Update(deltaTime);
        var (position, forward) = (Behaviour.Position2d, Behaviour.Direction2d);
        var velocity = ((position - _previousPosition) / deltaTime).RelativeTo(forward);
        _previousPosition = position;
        var lean = _bounces.TotalBounce + new Vector2(_side.Step(velocity.x, deltaTime), _front.Step(velocity.y, deltaTime));
        var worldLean = forward.PerpendicularClockwise() * lean.x + forward * lean.y;

        // The shader leans a mesh in its own frame, and the turret's frame is not the hull's.
        foreach (var renderer in AnimatedObjects)
            Lean(renderer.Material!, worldLean.RelativeTo(renderer.Transform.Forward.ToVector2().Normalized));
    }

    private static void Lean(Material material, Vector2 radians)
    {
        material.SetFloat(BounceDataX, Snap(MathF.Sin(radians.y)));
        material.SetFloat(BounceDataY, Snap(MathF.Cos(radians.y)));
        material.SetFloat(BounceDataZ, Snap(MathF.Sin(radians.x)));
        material.SetFloat(BounceDataW, Snap(MathF.Cos(radians.x)));

        static float Snap(float value) => MathF.Abs(value) < MinBounceValue ? 0f : value;
    }

    private void OnRegularShoot(AmmoBehaviour ammo) =>
        AddBounce(Character.Aim.Normalized, ShotBounceDuration, ShotBounceAmplitude * Factors.ShotBounceAmplitude);

    private void OnHit(int damage, Vector2 direction)
    {
        if (damage == 0)
            return;

        _flash.Play();
        AddBounce(direction, HitBounceDuration, HitBounceAmplitude * Factors.HitBounceAmplitude);
    }

    private void AddBounce(Vector2 direction, float duration, float amplitude) =>
        _bounces.Add(BounceCurve, direction.RelativeTo(Behaviour.Direction2d), duration, amplitude);

    /// <summary>Converts the speed along one axis into a lean that follows the smoothed acceleration.</summary>
    /// <param name="maxLean">Radians, reached at an acceleration of one unit per second squared.</param>
    /// <param name="responsiveness">Factor on how quickly the lean follows.</param>
    private sealed class SwayChannel(float maxLean, float responsiveness)
    {
        private const float SpeedLerp = 20f;
        private const float AccelerationLerp = 3f;

        private readonly float[] _samples = new float[5];
        private int _next;
        private float _speed;
        private float _lean;

        public void Reset()
        {
            Array.Clear(_samples);
            _speed = _lean = 0f;
        }

        public float Step(float speed, float deltaTime)
        {
            _samples[_next] = speed;
            _next = (_next + 1) % _samples.Length;
            var smoothed = MathOperations.Lerp(_speed, _samples.Average(), SpeedLerp * deltaTime);
            var target = maxLean * (smoothed - _speed) / deltaTime;
            _speed = smoothed;
            return _lean = Math.Clamp(MathOperations.Lerp(_lean, target, AccelerationLerp * responsiveness * deltaTime), -maxLean, maxLean);
        }
    }
}
