using System.Reflection;

namespace Vek.Engine.Templates;

/// <summary>The fields and properties of a class that are copied when cloning, cached per class.</summary>
internal sealed class CopiedValues
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, CopiedValues> Known = [];

    private readonly List<FieldInfo> _fields = [];
    private readonly List<PropertyInfo> _properties = [];

    private CopiedValues(Type type)
    {
        for (var part = type; part != null && part != typeof(object); part = part.BaseType)
        {
            _fields.InsertRange(0, part.GetFields(Declared).Where(IsCopied));
            _properties.InsertRange(0, part.GetProperties(Declared).Where(IsCopied));
        }
    }

    public static CopiedValues Of(Type type)
    {
        if (!Known.TryGetValue(type, out var values))
            Known[type] = values = new CopiedValues(type);

        return values;
    }

    /// <param name="map">Maps an original value to its counterpart in the clone.</param>
    public void Copy(object from, object to, Func<object?, object?> map)
    {
        foreach (var field in _fields)
            field.SetValue(to, map(field.GetValue(from)));

        foreach (var property in _properties)
            property.SetValue(to, map(property.GetValue(from)));
    }

    private static bool IsCopied(FieldInfo field) =>
        field is { IsInitOnly: false, IsLiteral: false }
        && (field.IsPublic || field.IsDefined(typeof(CopiedAttribute)))
        && !field.IsDefined(typeof(NotCopiedAttribute))
        && !typeof(Delegate).IsAssignableFrom(field.FieldType);

    private static bool IsCopied(PropertyInfo property) =>
        property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true }
        && property.GetIndexParameters().Length == 0
        && property.GetMethod.GetBaseDefinition() == property.GetMethod // an override is copied where it was declared first
        && !property.IsDefined(typeof(NotCopiedAttribute))
        && !typeof(Delegate).IsAssignableFrom(property.PropertyType);
}
