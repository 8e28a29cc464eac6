using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>Bobs and spins a marker's arrow, and grows or shrinks its parts with <see cref="IsShowing"/>.</summary>
public sealed class MarkerAnimator : Component
{
    private const float GrowSeconds = 0.3f;
    private const float BobHeight = 0.35f;
    private const float BobSpeed = 5f;
    private const float SpinSpeed = 80f;

    public required Transform Arrow;
    public float ArrowHeight;

    private float _growth;
    private float _seconds;

    public bool IsShowing { get; set; } = true;

    protected override void OnEnabled() => (IsShowing, _growth, Transform.LocalScale) = (true, 0f, Vector3.Zero);

    protected override void OnUpdate()
    {
        _seconds += FrameTime.Delta;
        _growth = Math.Clamp(_growth + (IsShowing ? 1f : -1f) * FrameTime.Delta / GrowSeconds, 0f, 1f);
        Transform.LocalScale = Vector3.One * Ease.OutBack(_growth);
        Arrow.LocalPosition = Vector3.Up * (ArrowHeight + BobHeight * MathF.Sin(_seconds * BobSpeed));
        Arrow.Rotation = Quaternion.Euler(0f, _seconds * SpinSpeed, 0f);
    }
}
