using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>
/// Debris thrown by explosions: it flies, spins, bounces and comes to rest. It collides only with the ground, so it is very cheap.
/// </summary>
public sealed class LoosePiece : Component
{
    private const float Gravity = 9.81f;
    private const float Bounce = 0.3f;
    private const float GroundFriction = 4f;
    private const float RestingSpeed = 0.2f;

    public float Mass { get; set; } = 1f;

    /// <summary>The piece's radius: it rests at this height, and explosions reach it this much further away.</summary>
    public float Radius { get; set; } = 0.25f;

    public float GroundHeight { get; set; }

    public Vector3 Velocity { get; set; }

    /// <summary>Angular velocity in degrees per second about each world axis.</summary>
    public Vector3 Spin { get; set; }

    /// <summary>Whether the piece is at rest. An explosion wakes it.</summary>
    public bool IsAsleep { get; private set; } = true;

    /// <summary>Applies an explosion's impulse, which falls off linearly to 0 at <paramref name="radius"/>.</summary>
    /// <param name="impulse">The impulse at the centre; divided by the mass, it gives the speed.</param>
    /// <param name="lift">Moves the impulse's origin down by this much, so that it throws the piece upwards.</param>
    public void Explode(float impulse, Vector3 center, float radius, float lift = 0f)
    {
        var distance = MathF.Max(0f, Vector3.Distance(Transform.Position, center) - Radius);
        if (distance > radius)
            return;

        var direction = (Transform.Position - center + Vector3.Up * lift).Normalized;
        var speed = impulse / Mass * (radius > 0f ? 1f - distance / radius : 1f);
        Velocity += direction * speed;
        Spin += Vector3.Cross(Vector3.Up, direction) * (speed * 60f);
        Wake();
    }

    public void Wake() => IsAsleep = false;

    /// <summary>Stops the piece where it is.</summary>
    public void Sleep()
    {
        IsAsleep = true;
        (Velocity, Spin) = (Vector3.Zero, Vector3.Zero);
    }

    protected override void OnUpdate()
    {
        if (IsAsleep)
            return;

        var delta = FrameTime.Delta;
        Velocity -= Vector3.Up * (Gravity * delta);
        var position = Transform.Position + Velocity * delta;
        Transform.Rotation = Quaternion.Euler(Spin * delta) * Transform.Rotation;
        var floor = GroundHeight + Radius;
        if (position.y <= floor)
        {
            position.y = floor;
            Land(delta);
        }

        Transform.Position = position;
    }

    private void Land(float delta)
    {
        var slower = MathF.Max(0f, 1f - GroundFriction * delta);
        Velocity = new Vector3(Velocity.x * slower, MathF.Abs(Velocity.y) * Bounce, Velocity.z * slower);
        Spin *= slower;
        if (Velocity.Length < RestingSpeed)
            Sleep();
    }
}
