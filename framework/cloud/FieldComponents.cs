using System.Reflection;
using Vek.Core.Texts;

namespace Vek.Cloud;

internal static class FieldComponents
{
    /// <summary>Returns the non-null values of the context's fields of type T, listing its own class before its base classes.</summary>
    public static IEnumerable<T> Of<T>(object context)
        where T : class
    {
        const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return from level in context.GetType().GetHierarchy(exceptObjectType: true)
               from field in level.GetFields(Declared).OrderBy(field => field.MetadataToken)
               where field.FieldType.IsAssignableTo(typeof(T))
               let component = (T?)field.GetValue(context)
               where component != null
               select component;
    }
}
