using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>A line along the aim, filled up to the first obstacle.</summary>
public class VehicleDirectionAim : VehicleAim
{
    private const float MaxLerpAngle = 80f;
    private const float LerpSpeedFactor = 14f;
    private static readonly ValueName Fill = "_Fill";
    private static readonly ValueName Start = "_Start";
    private static readonly int ShotObstacles = PhysicsLayers.MaskOf("ObstacleCollider", "DynamicObstacleCollider");
    private static readonly int GroundObstacles = ShotObstacles | PhysicsLayers.MaskOf("IgnoreShootingCollider", "PrecipiceObstacle");

    /// <summary>The transform that turns with the aim.</summary>
    public Transform Root = null!;

    public Renderer[] Lines = [];
    public AttackZoneLines AttackZone = null!;

    /// <summary>Distance between the two rays that look for obstacles in the way of shots.</summary>
    public float Width = 0.7f;

    private Vector2 _shownDirection;
    private float[] _rays = [];
    private int _layerMask;
    private float _maxRange;
    private float _startOffset;

    /// <summary>The height at which the rays start, and how much they rise for each unit, to pass over low things far away.</summary>
    protected virtual float RayRise => 0.5f;

    public override void Setup(AbilityConfig? abilityConfig)
    {
        base.Setup(abilityConfig);
        _maxRange = MathF.Max(1f, MaxRange);
        _startOffset = Config.ShootOffset;
        _layerMask = abilityConfig is { StaysOnGround: true } ? GroundObstacles : ShotObstacles;
        _rays = abilityConfig switch
        {
            AbilityDashConfig => [0f, 0.3f * Config.SizeX, -0.3f * Config.SizeX], // a vehicle slides past what it touches farther out
            AbilityFireWallConfig => [0f], // fire goes on beside an obstacle
            AbilityDoubleRocketConfig rockets => [rockets.BulletWidth / 2f, -rockets.BulletWidth / 2f],
            _ => [Width / 2f, -Width / 2f],
        };
        var length = _startOffset + _maxRange;
        foreach (var line in Lines)
        {
            line.Transform.LocalScale = new Vector3(2f * (abilityConfig?.AimWidth ?? Config.AimWidth), 1f, length);
            line.Material!.SetFloat(Start, _startOffset / length);
        }
    }

    protected override void OnShown() => _shownDirection = Aim;

    protected override void UpdateShape(float deltaTime)
    {
        AttackZone.Refresh(this);
        var angle = Vector2.SignedAngle(_shownDirection, Aim);
        _shownDirection = MathF.Abs(angle) < MaxLerpAngle && !_shownDirection.IsZero
            ? _shownDirection.Rotated(angle * MathF.Min(1f, LerpSpeedFactor * deltaTime))
            : Aim;
        Root.Rotation = _shownDirection.ToRotation();
        var fill = MeasureFill(Aim.Normalized);
        foreach (var line in Lines)
            line.Material!.SetFloat(Fill, fill);
    }

    private float MeasureFill(Vector2 direction)
    {
        var (position, side) = (Root.Position.ToVector2(), direction.PerpendicularCounterClockwise());
        var fill = 1f;
        foreach (var ray in _rays)
        {
            if (Cast(position + side * ray, direction) is { } hit)
                fill = MathF.Min(fill, (Vector2.Dot(hit - position, direction) - _startOffset) / _maxRange);
        }

        return fill;
    }

    private Vector2? Cast(Vector2 from, Vector2 direction) => PhysicsSpace.RayCast(
        new Vector3(from.x, RayRise, from.y), new Vector3(direction.x, RayRise, direction.y), out var hit,
        _layerMask, _startOffset + _maxRange)
        ? hit.Point.ToVector2()
        : null;
}
