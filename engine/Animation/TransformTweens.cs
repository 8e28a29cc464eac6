using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Engine.Animation;

/// <summary>Tweens of a transform's position, rotation and scale.</summary>
public static class TransformTweens
{
    private static readonly Action<Transform, Vector3> WritePosition = static (transform, value) => transform.Position = value;
    private static readonly Action<Transform, Vector3> WriteScale = static (transform, value) => transform.LocalScale = value;

    public static Tween TweenScale(this Transform transform, float end, float seconds) => transform.TweenScale(Vector3.One * end, seconds);

    public static Tween TweenScale(this Transform transform, Vector3 end, float seconds) =>
        ValueTween.To(transform, static t => t.LocalScale, WriteScale, end, seconds);

    /// <summary>Tweens the world position (the screen position for UI).</summary>
    public static Tween TweenPosition(this Transform transform, Vector3 end, float seconds) =>
        ValueTween.To(transform, static t => t.Position, WritePosition, end, seconds);

    public static Tween TweenLocalPosition(this Transform transform, Vector3 end, float seconds) =>
        ValueTween.To(transform, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value, end, seconds);

    /// <summary>Rotates by Euler angles relative to the current rotation; they may exceed 360 degrees.</summary>
    public static Tween TweenTurn(this Transform transform, Vector3 degrees, float seconds) => new TurnTween(transform, degrees, seconds);

    /// <summary>Oscillates the scale around its current value and settles back on it.</summary>
    /// <param name="amount">The initial amplitude.</param>
    /// <param name="swings">The number of oscillations.</param>
    public static Tween TweenPunchScale(this Transform transform, Vector3 amount, float seconds, int swings = 2) =>
        new PunchTween(transform, amount, seconds, swings);

    /// <summary>Moves to a position along an arc of the given height.</summary>
    public static Tween TweenJump(this Transform transform, Vector3 end, float height, float seconds, int jumps = 1) =>
        new JumpTween(transform, end, height, seconds, jumps, isSideways: false);

    /// <summary>Moves to a position along an arc that bulges to the right (left for a negative width), while y changes linearly.</summary>
    public static Tween TweenJumpSideways(this Transform transform, Vector3 end, float width, float seconds, int jumps = 1) =>
        new JumpTween(transform, end, width, seconds, jumps, isSideways: true);

    private sealed class TurnTween(Transform transform, Vector3 degrees, float seconds) : Tween(transform, seconds)
    {
        private Quaternion _start;

        protected override void Begin() => _start = transform.LocalRotation;

        protected override void Apply(float progress) => transform.LocalRotation = _start * Quaternion.Euler(degrees * progress);
    }

    private sealed class PunchTween(Transform transform, Vector3 amount, float seconds, int swings) : Tween(transform, seconds)
    {
        private Vector3 _start;

        protected internal override (object Thing, object Value)? Written => (transform, WriteScale);

        protected override void Begin() => _start = transform.LocalScale;

        protected override void Apply(float progress) =>
            transform.LocalScale = _start + amount * (MathF.Sin(progress * swings * 2f * MathF.PI) * (1f - progress));
    }

    private sealed class JumpTween(Transform transform, Vector3 end, float power, float seconds, int jumps, bool isSideways)
        : Tween(transform, seconds)
    {
        private Vector3 _start;

        protected internal override (object Thing, object Value)? Written => (transform, WritePosition);

        protected override void Begin() => _start = transform.Position;

        protected override void Apply(float progress)
        {
            var delta = end - _start;
            var (across, along) = isSideways ? (delta.x, delta.y) : (delta.y, delta.x);
            var wave = 1f - MathF.Abs(1f - 2f * (progress * jumps - MathF.Floor(Math.Min(progress * jumps, jumps - 0.001f))));
            var bulge = power * Ease(wave) + across * Ease(progress);
            var straight = along * progress;
            var (x, y) = isSideways ? (bulge, straight) : (straight, bulge);
            transform.Position = _start + new Vector3(x, y, delta.z * progress);
        }

        private static float Ease(float t) => 1f - (1f - t) * (1f - t);
    }
}
