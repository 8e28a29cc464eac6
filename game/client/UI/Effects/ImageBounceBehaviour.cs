/*
 * Loops a scale tween on its own object, started by Play or, with IsAutoPlay set, by each
 * enabling, and ended when the object is disabled.
 */
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.UI.Effects;

/// <summary>Endlessly scales its image up and down.</summary>
public sealed class ImageBounceBehaviour : Component
{
    private Tween? _bounceSequence;

    public bool IsAutoPlay { get; init; }

    public float Amplitude { get; init; } = 0.1f;

    public void Play()
    {
        // Kills the previous loop, so that two tweens never scale the same transform.
        Reset();
        _bounceSequence = Pulses.Bounce(Transform, Amplitude);
    }

    public void Reset()
    {
        _bounceSequence?.Kill();
        Transform.LocalScale = Vector3.One;
    }

    protected override void OnEnabled()
    {
        if (IsAutoPlay)
            Play();
    }

    protected override void OnDisabled() => Reset();
}
