using System.Reflection;

namespace Vek.Core.Configuration;

/// <summary>Reflects over the public fields of a config class and the backing fields of its public auto-properties.</summary>
internal static class ConfigFields
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Returns the public fields and public auto-property backing fields, including inherited ones.</summary>
    public static FieldInfo[] Of(Type type) => [.. All(type).Where(field => field.IsPublic || PropertyOver(field) != null)];

    public static FieldInfo? KeyOf(Type type) =>
        Of(type).FirstOrDefault(field => ((MemberInfo?)PropertyOver(field) ?? field).IsDefined(typeof(DictionaryKeyAttribute), true));

    /// <summary>Returns all instance fields, including private and inherited ones.</summary>
    public static IEnumerable<FieldInfo> All(Type type)
    {
        for (var current = type; current != null; current = current.BaseType)
        {
            foreach (var field in current.GetFields(Own))
                yield return field;
        }
    }

    private static PropertyInfo? PropertyOver(FieldInfo field)
    {
        // The compiler names the field behind the property Speed "<Speed>k__BackingField".
        if (!field.Name.StartsWith('<') || !field.Name.EndsWith(">k__BackingField", StringComparison.Ordinal))
            return null;

        var property = field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], Own);
        return property?.GetMethod is { IsPublic: true } ? property : null;
    }
}
