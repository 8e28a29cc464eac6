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

    /// <summary>The transform that turns with the aim.</summary>
    public Transform Root = null!;

    public Renderer[] Lines = [];
    public AttackZoneLines AttackZone = null!;

    /// <summary>Distance between the two rays that look for obstacles.</summary>
    public float Width = 0.7f;

    private readonly int _layerMask = PhysicsLayers.MaskOf("ObstacleCollider", "DynamicObstacleCollider");
    private Vector2 _shownDirection;
    private float _maxRange;
    private float _startOffset;

    /// <summary>The height at which the rays start, and how much they rise for each unit, to pass over low things far away.</summary>
    protected virtual float RayRise => 0.5f;

    public override void Setup(AbilityConfig? abilityConfig)
    {
        base.Setup(abilityConfig);
        _maxRange = MathF.Max(1f, MaxRange);
        _startOffset = abilityConfig?.ConfigId == AbilityConfig.Identifier.FireWall ? 0f : Config.ShootOffset;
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
        var position = Behaviour.Position2d;
        var side = direction.PerpendicularCounterClockwise() * (Width / 2f);
        if ((Cast(position + side, direction) ?? Cast(position - side, direction)) is not { } hit)
            return 1f;

        return (Vector2.Dot(hit - position, direction) - _startOffset) / _maxRange;
    }

    private Vector2? Cast(Vector2 from, Vector2 direction) => PhysicsSpace.RayCast(
        new Vector3(from.x, RayRise, from.y), new Vector3(direction.x, RayRise, direction.y), out var hit,
        _layerMask, _startOffset + _maxRange)
        ? hit.Point.ToVector2()
        : null;
}
