using System.Collections;
using System.Reflection;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Core.Configuration;

/// <summary>Finds what makes a well-formed configuration text unusable, without storing anything.</summary>
internal static class ConfigChecks
{
    /// <summary>Parses the text and returns the reason to refuse it, or null.</summary>
    /// <param name="text">The file's content.</param>
    /// <param name="check">The storage's own check of the parsed model.</param>
    public static string? FindFault<TModel>(string text, Func<TModel, string?> check)
    {
        try
        {
            return JsonSettings.ReadStrictContent<TModel>(text) is { } model ? check(model) : "it is empty";
        }
        catch (JsonException exception)
        {
            return exception.Message;
        }
    }

    /// <summary>Describes the first null in a section that the model declares as never null, or returns null.</summary>
    public static string? FindNullSection(object? config) =>
        FindNull(config, new NullabilityInfoContext()) is { } path ? $"\"data{path}\" is null" : null;

    private static string? FindNull(object? value, NullabilityInfoContext nullability)
    {
        if (value == null)
            return string.Empty;

        if (value is string || value.GetType().IsValueType)
            return null;

        if (value is IEnumerable items)
            return (items is IDictionary table ? table.Values : items).Cast<object?>().Select(Inside).FirstOrDefault(path => path != null);

        foreach (var property in value.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            if (property.GetCustomAttribute<JsonPropertyAttribute>() is not { } json)
                continue;

            var member = property.GetValue(value);
            if (member == null && nullability.Create(property).ReadState != NullabilityState.NotNull)
                continue;

            if (Inside(member) is { } path)
                return $".{json.PropertyName}{path}";
        }

        return null;

        string? Inside(object? member) => FindNull(member, nullability);
    }
}
