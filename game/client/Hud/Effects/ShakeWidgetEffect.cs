using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;

namespace Grimtread.Client.Hud.Effects;

/// <summary>Shakes its object sideways.</summary>
public sealed class ShakeWidgetEffect : WidgetEffect
{
    public int ShakeCount = 2;
    public float LegSeconds = 0.06f;
    public float Amplitude = 6f;
    public EaseFunction Easing = Ease.Linear;

    private Vector3 _startPosition;

    protected override void OnCreated() => _startPosition = Transform.LocalPosition;

    // A shake ends with its object's deactivation, wherever it is.
    protected override void OnEnabled() => Transform.LocalPosition = _startPosition;

    protected override IEnumerator Play() =>
        Motion.Swing(ShakeCount, LegSeconds, Easing, side => Transform.LocalPosition = _startPosition + Vector3.Right * (side * Amplitude));
}
