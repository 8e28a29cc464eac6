namespace Vek.Core.Metering;

public static class ActionExtension
{
    private const string ClosureClass = "+<>c";

    /// <summary>Describes a delegate for logs: its method (for a lambda, the enclosing method) and its target.</summary>
    public static string GetDescription(this Action? action)
    {
        if (action == null)
            return "";

        var name = action.Method.Name; // a lambda in Join is called <Join>b__0_1
        var isLambda = name.StartsWith('<');
        if (isLambda)
            name = name[1..name.IndexOf('>')];

        var target = action.Target?.ToString() ?? "";
        var closure = target.IndexOf(ClosureClass, StringComparison.Ordinal);
        return $"{(isLambda ? "lambda" : "method")}_{name}_target_{(closure < 0 ? target : target[..closure])}";
    }
}
