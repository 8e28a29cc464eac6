using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>
/// A part that explosions throw about: it flies, spins, falls to the ground and comes to rest. It meets nothing but the ground, so that
/// any number of them costs next to nothing.
/// </summary>
public sealed class LoosePiece : Component
{
    private const float Gravity = 9.81f;
    private const float Bounce = 0.3f;
    private const float GroundFriction = 4f;
    private const float RestingSpeed = 0.2f;

    public float Mass { get; set; } = 1f;

    /// <summary>How far its surface lies from its middle: it rests at this height and an explosion reaches it that much earlier.</summary>
    public float Radius { get; set; } = 0.25f;

    public float GroundHeight { get; set; }

    public Vector3 Velocity { get; set; }

    /// <summary>Degrees a second about each axis of the world.</summary>
    public Vector3 Spin { get; set; }

    /// <summary>At rest. A push wakes it.</summary>
    public bool IsAsleep { get; private set; } = true;

    /// <summary>Throws it away from a point; nothing beyond the radius feels it, and the middle feels it most.</summary>
    /// <param name="impulse">Divided by the mass it is the speed at the centre.</param>
    /// <param name="lift">Lets the push come from that far below the point, so that it throws upward.</param>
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

    /// <summary>Holds it where it is.</summary>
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
