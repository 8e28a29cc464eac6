using Vek.Core.Geometry;
using Vek.Engine.Animation;

namespace Grimtread.Client.Vehicles.Wrecks;

/// <summary>Combines the short recoil and hit bounces of a hull.</summary>
public sealed class BounceResolver
{
    private readonly List<Bounce> _bounces = [];

    /// <summary>The combined bounce. On each axis, the larger of two bounces in one direction counts, and opposite ones add up.</summary>
    public Vector2 TotalBounce
    {
        get
        {
            var total = Vector2.Zero;
            foreach (var bounce in _bounces)
            {
                var value = bounce.Peak * bounce.Curve.Evaluate(bounce.Age / bounce.Duration);
                total = new Vector2(Combine(total.x, value.x), Combine(total.y, value.y));
            }

            return total;
        }
    }

    public void Add(Curve curve, Vector2 direction, float duration, float amplitude) =>
        _bounces.Add(new Bounce(curve, direction * amplitude, duration, 0f));

    public void Update(float deltaTime)
    {
        for (var i = _bounces.Count - 1; i >= 0; i--)
        {
            _bounces[i] = _bounces[i] with { Age = _bounces[i].Age + deltaTime };
            if (_bounces[i].Age >= _bounces[i].Duration)
                _bounces.RemoveAt(i);
        }
    }

    public void Clear() => _bounces.Clear();

    private static float Combine(float a, float b) => a * b > 0f ? MathF.MaxMagnitude(a, b) : a + b;

    private readonly record struct Bounce(Curve Curve, Vector2 Peak, float Duration, float Age);
}
