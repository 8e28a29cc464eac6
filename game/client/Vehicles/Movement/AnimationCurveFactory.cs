using Vek.Engine.Animation;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>The curves that shape steering.</summary>
public sealed class AnimationCurveFactory
{
    public static AnimationCurveFactory Instance { get; } = new();

    /// <summary>Factor on the steering of a stopped vehicle, by the remaining angle (1 is 90 degrees).</summary>
    public Curve RotateLerp { get; } =
        new(Key(0f, 1.6185968f, -4.8783765f), Key(0.0614503f, 1.27024f, -1.9087402f), Key(1f, 0.6254197f, 0f));

    /// <summary>Damping of the steering, by the seconds that the stick has been held weakly.</summary>
    public Curve JerkingZoneLerp { get; } =
        new(Key(0f, 0.23559755f, 46.764038f), Key(0.060047574f, 0.46769392f, -5.139909f), Key(0.13661951f, 0.16063866f, -1.2383792f));

    private static CurveKey Key(float time, float value, float tangent) => new(time, value, tangent, tangent);
}
