using System.Collections.Concurrent;
using System.ComponentModel;
using System.Reflection;
using System.Runtime.Serialization;
using Vek.Core.Logging;

namespace Vek.Core.Collections;

/// <summary>
/// Reads an enum member's description (<see cref="DescriptionAttribute"/>) and JSON name (<see cref="EnumMemberAttribute"/>).
/// </summary>
public static class StructExtensions
{
    private static readonly ConcurrentDictionary<Enum, MemberTexts> Texts = new();
    private static readonly MemberTexts NoTexts = new(null, null);

    /// <summary>Returns the enum member's description, or an empty string.</summary>
    public static string GetDescription(this Enum value) => TextsOf(value).Description ?? string.Empty;

    /// <summary>Returns the enum member's JSON name, or an empty string.</summary>
    public static string GetJsonProperty(this Enum value) => TextsOf(value).JsonName ?? string.Empty;

    /// <summary>Returns the enum member's description, falling back to its name.</summary>
    public static string GetDescription<T>(this T enumerationValue) where T : struct =>
        TextsOf(enumerationValue)?.Description ?? NameOf(enumerationValue);

    /// <summary>Returns the enum member's JSON name, falling back to its name.</summary>
    public static string GetJsonPropertyName<T>(this T enumerationValue) where T : struct =>
        TextsOf(enumerationValue)?.JsonName ?? NameOf(enumerationValue);

    private static string NameOf<T>(T value) where T : struct => value.ToString() ?? string.Empty;

    private static MemberTexts? TextsOf<T>(T value) where T : struct
    {
        if (value is Enum member)
            return TextsOf(member);

        Log.Error("EnumerationValue must be of Enum type");
        return null;
    }

    private static MemberTexts TextsOf(Enum value)
    {
        if (Texts.TryGetValue(value, out var known))
            return known;

        var field = value.GetType().GetField(value.ToString());
        if (field == null)
            return NoTexts; // not cached: a peer can send any number

        return Texts[value] = new MemberTexts(
            field.GetCustomAttribute<DescriptionAttribute>()?.Description,
            field.GetCustomAttribute<EnumMemberAttribute>()?.Value);
    }

    private sealed record MemberTexts(string? Description, string? JsonName);
}
