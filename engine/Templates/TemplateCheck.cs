using System.Reflection;
using Vek.Engine.Objects;

namespace Vek.Engine.Templates;

/// <summary>Finds references that a template left unassigned. A test runs it over all registered templates.</summary>
public static class TemplateCheck
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>
    /// Returns the public non-nullable fields and properties in a hierarchy that are null, each as "Card.Badge on "card"".
    /// </summary>
    public static List<string> MissingReferences(SceneObject root)
    {
        var missing = new List<string>();
        var nullability = new NullabilityInfoContext();
        foreach (var component in root.AllInChildren<Component>(includeInactive: true))
        {
            foreach (var field in component.GetType().GetFields(Public))
            {
                if (nullability.Create(field).WriteState == NullabilityState.NotNull && field.GetValue(component) == null)
                    missing.Add(NameOf(field, component));
            }

            foreach (var property in component.GetType().GetProperties(Public))
            {
                if (property is { SetMethod.IsPublic: true, GetMethod.IsPublic: true } && property.GetIndexParameters().Length == 0
                    && nullability.Create(property).WriteState == NullabilityState.NotNull && property.GetValue(component) == null)
                    missing.Add(NameOf(property, component));
            }
        }

        return missing;
    }

    private static string NameOf(MemberInfo member, Component component) =>
        $"{component.GetType().Name}.{member.Name} on \"{component.Object.Name}\"";
}
