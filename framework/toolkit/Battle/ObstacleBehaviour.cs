using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Toolkit.Battle;

/// <summary>Makes a scene object a battle obstacle. Configured when the map is built.</summary>
public class ObstacleBehaviour : Component
{
    public enum Shape
    {
        Rectangle = 0,
        Circle = 1,
    }

    /// <summary>The obstacle's ID in the map config.</summary>
    public short ObstacleId { get; set; }

    public Shape ShapeType { get; set; }

    public float CircleRadius { get; set; } = 1;

    /// <summary>The rectangle's width (x) and length (y).</summary>
    public Vector2 RectSize { get; set; } = Vector2.One;

    /// <summary>The direction of the rectangle's length axis, or the circle's facing.</summary>
    public Vector2 RectUpDirection { get; set; } = Vector2.Up;

    /// <summary>When true, the obstacle blocks vehicles but not shots.</summary>
    public bool IgnoreShooting { get; set; }

    /// <summary>The collision fixture. It is not registered automatically.</summary>
    public Fixture Fixture { get; private set; } = null!; // set in OnCreated

    public Vector2 CenterPosition => Transform.Position.ToVector2();

    /// <summary>The object's facing on the battle plane.</summary>
    protected Vector2 SceneDirection => Vector2.Up.Rotated(-Transform.EulerAngles.y);

    public ObstacleConfig CreateObstacleConfig(bool isDynamic)
    {
        var config = isDynamic ? new DynamicObstacleConfig() : new ObstacleConfig();
        config.ObstacleId = ObstacleId;
        config.CenterPosition = CenterPosition;
        config.RectUpDirection = RectUpDirection;
        config.IgnoreShooting = IgnoreShooting;
        switch (ShapeType)
        {
            case Shape.Circle:
                config.ShapeType = Core.Geometry.ShapeType.Circle;
                config.CircleRadius = CircleRadius;
                break;

            case Shape.Rectangle:
                config.ShapeType = Core.Geometry.ShapeType.Rectangle;
                config.RectSize = RectSize;
                break;

            default:
                throw new InvalidOperationException($"{this} must be a circle or a rectangle, not {ShapeType}");
        }

        return config;
    }

    /// <summary>Sets <see cref="RectUpDirection"/> from the object's rotation.</summary>
    public void TuneRotation() => RectUpDirection = SceneDirection;

    /// <summary>Sets the shape's size from the object's collider.</summary>
    public void TuneSize()
    {
        var scale = Transform.Scale;
        if (ShapeType == Shape.Circle && Get<SphereCollider>() is { } sphere)
            CircleRadius = sphere.Radius * MathF.Max(scale.x, MathF.Max(scale.y, scale.z));
        else if (ShapeType == Shape.Rectangle && Get<BoxCollider>() is { } box)
            RectSize = new Vector2(scale.x * box.Size.x, scale.z * box.Size.z);
        else if (ShapeType == Shape.Rectangle && Get<CapsuleCollider>() is { } capsule)
            TuneSize(capsule, scale);
        else
            Log.Error($"{this} at {Transform.Position} has no collider of its shape");
    }

    protected override void OnCreated()
    {
        var obstacle = new Obstacle(CreateObstacleConfig(isDynamic: false));
        Fixture = new Fixture(obstacle, obstacle.Shape, Fixture.Type.Obstacle) { IsFixed = this is not DynamicObstacleBehaviour };
        TuneRotation();
        TuneSize();
    }

    private void TuneSize(CapsuleCollider capsule, Vector3 scale)
    {
        var width = 2 * capsule.Radius;
        var length = capsule.Height - width;
        switch (capsule.Axis)
        {
            case 0:
                RectSize = new Vector2(scale.x * length, scale.z * width);
                break;

            case 2:
                RectSize = new Vector2(scale.x * width, scale.z * length);
                break;

            default:
                Log.Error($" wrong capsule collider direction axis {capsule.Axis}");
                break;
        }
    }
}
