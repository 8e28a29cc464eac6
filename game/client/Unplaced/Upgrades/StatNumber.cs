namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>A stat's value or increment, which is shown as a whole number or with one decimal.</summary>
public readonly record struct StatNumber(float Value, bool IsWhole)
{
    public static implicit operator StatNumber(int value) => new(value, IsWhole: true);

    public static implicit operator StatNumber(float value) => new(value, IsWhole: false);
}
