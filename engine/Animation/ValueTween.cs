using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Animation;

/// <summary>Makes tweens of any value that can be read and written.</summary>
/// <remarks>Pass the same static function for the same value: by it a newer tween knows the older one that it replaces.</remarks>
public static class ValueTween
{
    public static Tween To<TTarget>(TTarget target, Func<TTarget, float> read, Action<TTarget, float> write, float end, float seconds)
        where TTarget : class => new ValueTween<TTarget, float>(target, read, write, static (a, b, t) => a + (b - a) * t, end, seconds);

    public static Tween To<TTarget>(TTarget target, Func<TTarget, Vector2> read, Action<TTarget, Vector2> write, Vector2 end, float seconds)
        where TTarget : class => new ValueTween<TTarget, Vector2>(target, read, write, static (a, b, t) => a + (b - a) * t, end, seconds);

    public static Tween To<TTarget>(TTarget target, Func<TTarget, Vector3> read, Action<TTarget, Vector3> write, Vector3 end, float seconds)
        where TTarget : class => new ValueTween<TTarget, Vector3>(target, read, write, static (a, b, t) => a + (b - a) * t, end, seconds);

    public static Tween To<TTarget>(TTarget target, Func<TTarget, Color> read, Action<TTarget, Color> write, Color end, float seconds)
        where TTarget : class => new ValueTween<TTarget, Color>(target, read, write, Color.Lerp, end, seconds);
}

internal sealed class ValueTween<TTarget, TValue>(
    TTarget target,
    Func<TTarget, TValue> read,
    Action<TTarget, TValue> write,
    Func<TValue, TValue, float, TValue> blend,
    TValue end,
    float seconds)
    : Tween(target, seconds)
    where TTarget : class
{
    private readonly TTarget _thing = target; // "For" may give the tween another target
    private TValue? _start;

    protected internal override (object Thing, object Value)? Written => (_thing, write);

    protected override void Begin() => _start = read(_thing);

    protected override void Apply(float progress) => write(_thing, blend(_start!, end, progress));
}
