namespace Vek.Core.Configuration;

/// <summary>Players of different categories may see different versions of a configuration file.</summary>
public enum UserCategory
{
    A = 0,
    B = 1,
    C = 2,
    D = 3,
    Default = A,
}

public static class UserCategoryExtension
{
    /// <summary>
    /// Returns a stable name for logs and paths. <c>ToString</c> may return either "A" or "Default" for the first category.
    /// </summary>
    public static string GetName(this UserCategory category) =>
        category == UserCategory.A ? nameof(UserCategory.A) : category.ToString();
}
