/*
 * Animates a pooled strike warning from Setup until the impact, then releases it through its
 * factory. Setup has to follow each spawn: without it the elapsed time is not below the duration,
 * and the first update sends the effect straight back.
 */
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Core.Scheduling;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vector4 = System.Numerics.Vector4;

namespace Grimtread.Client.Battle.Pools;

/// <summary>The warning circle of an incoming strike: it fills up until the impact while a ring closes in on the centre.</summary>
public sealed class IncomingStrikeEffect : Component, IPoolable
{
    private static readonly ValueName Fill = "_Fill";
    private static readonly ValueName ScaleValue = "_scale";

    public Transform MainScaleCircle = null!;
    public Transform SecondaryScaleCircle = null!;
    public Renderer Timer = null!;
    public EaseType PulsingEase = EaseType.Linear;
    public List<Renderer> ColorizableItems = [];

    private Vector3 _pulseEndScale;
    private float _duration;
    private float _elapsed;

    /// <summary>The factory that the effect came from and returns to.</summary>
    public EffectFactory Factory { get; internal set; } = null!;

    /// <param name="time">Seconds until the impact.</param>
    public void Setup(float radius, float time, Color color)
    {
        (_duration, _elapsed) = (time, 0);
        // The circle is scaled by its diameter, so a radius of 4 gives scale 8.
        MainScaleCircle.LocalScale = Vector3.One * (2 * radius);
        Timer.Material!.SetVector(ScaleValue, new Vector4(2 * radius, 2 * radius, 0, 0));
        foreach (var item in ColorizableItems)
            item.Material!.Color = color;
        // Draws the starting state at once, so that a reused circle does not show its last fill
        // until the next update.
        Show(0);
    }

    void IPoolable.Enable()
    {
    }

    void IPoolable.Disable()
    {
    }

    void IPoolable.Destroy()
    {
    }

    /// <summary>
    /// Remembered once, because Show overwrites this scale from then on.
    /// </summary>
    protected override void OnCreated() => _pulseEndScale = SecondaryScaleCircle.LocalScale;

    protected override void OnUpdate()
    {
        _elapsed += FrameTime.Delta;
        if (_elapsed < _duration)
            Show(_elapsed / _duration);
        else
            Factory.Destroy(this);
    }

    /// <summary>
    /// Moves the ring from the circle's size to its end size. With a circle scale of 8, an end
    /// scale of 0.3 and linear easing, half the time gives 4.15.
    /// </summary>
    private void Show(float progress)
    {
        Timer.Material!.SetFloat(Fill, progress);
        var pulse = Easing.Apply(PulsingEase, 0, 1, progress);
        SecondaryScaleCircle.LocalScale = Vector3.Lerp(MainScaleCircle.LocalScale, _pulseEndScale, pulse);
    }
}
