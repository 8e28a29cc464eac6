using Vek.Engine.Animation;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>Describes one kind of camera shake.</summary>
public sealed record CameraShakeData
{
    /// <summary>Rises steeply to 1 at a fifth of the time and falls back to 0.</summary>
    public static readonly Curve DefaultCurve =
        new(new CurveKey(0, 0, OutTangent: 4 * MathF.PI), new CurveKey(0.2f, 1), new CurveKey(1, 0));

    public enum Property
    {
        Position = 0,
        Rotation = 1,
    }

    public Property TargetProperty { get; init; } = Property.Position;

    /// <summary>The size of a random shake. A predetermined one takes its size from its curves.</summary>
    public float Amplitude { get; init; } = 2;

    public float Frequency { get; init; } = 5;

    /// <summary>Seconds at full intensity.</summary>
    public float Duration { get; init; } = 1;

    /// <summary>The squared distance at which the intensity reaches 0.</summary>
    public float MaxDistanceSquared { get; init; } = 100;

    public IReadOnlyList<ShakeAnimation> ShakeAnimations { get; init; } = [new(DefaultCurve, DefaultCurve, DefaultCurve)];

    public Curve BlendOverLifetime { get; init; } = DefaultCurve;

    public sealed record ShakeAnimation(Curve ShakeX, Curve ShakeY, Curve ShakeZ);
}
