using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Effects;

/// <summary>Pulses its object's scale while <see cref="IsPulsing"/> is set, and snaps it back when that is cleared.</summary>
public sealed class LoopingPulse : Component
{
    private const float PeakScale = 1.2f;
    private const float HalfPeriod = 0.5f;

    private Tween? _loop;

    public bool IsPulsing
    {
        get => _loop != null;
        set
        {
            if (value == IsPulsing)
                return;

            _loop?.Kill();
            Transform.LocalScale = Vector3.One;
            _loop = value
                ? new Sequence(this).Append(Transform.TweenScale(PeakScale, HalfPeriod)).Append(Transform.TweenScale(1f, HalfPeriod)).Loop()
                : null;
        }
    }
}
