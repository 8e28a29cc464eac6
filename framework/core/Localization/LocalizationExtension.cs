namespace Vek.Core.Localization;

public static class LocalizationExtension
{
    /// <summary>Abbreviates a large number for display: 99999, 100K, 2M.</summary>
    public static string ConvertNumber(this int number) => number switch
    {
        >= 1_000_000 => number / 1_000_000 + "M",
        >= 100_000 => number / 1_000 + "K",
        _ => number.ToString(),
    };
}
