namespace Vek.Engine.Particles;

/// <summary>A range that a random value is picked from.</summary>
public readonly record struct Range(float Min, float Max)
{
    public static implicit operator Range(float always) => new(always, always);

    internal float Pick(float chance) => Min + (Max - Min) * chance;
}
