using System.Reflection;
using Vek.Engine.Objects;

namespace Vek.Engine.Templates;

/// <summary>Finds what the code of a template forgot. One test runs it over everything that is registered.</summary>
public static class TemplateCheck
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>
    /// The public fields and properties below an object that are empty though their type says that they never are, each as
    /// "Card.Badge on "card"".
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
