using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Animation;

/// <summary>Creates tweens of any value that has a getter and a setter.</summary>
/// <remarks>Pass the same static setter for the same value: a newer tween identifies the one that it replaces by that delegate.</remarks>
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
    private readonly TTarget _owner = target; // "For" may give the tween another target
    private TValue? _start;

    protected internal override (object Thing, object Value)? Written => (_owner, write);

    protected override void Begin() => _start = read(_owner);

    protected override void Apply(float progress) => write(_owner, blend(_start!, end, progress));
}
