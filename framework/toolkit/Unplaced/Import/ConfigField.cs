using Newtonsoft.Json;
using System.Reflection;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>A config field or property with a JSON name, which can be filled from a sheet.</summary>
internal sealed class ConfigField
{
    private readonly MemberInfo _member;

    private ConfigField(MemberInfo member, string jsonName)
    {
        _member = member;
        JsonName = jsonName;
    }

    public string JsonName { get; }

    public Type Type => _member is FieldInfo info ? info.FieldType : ((PropertyInfo)_member).PropertyType;

    /// <summary>Returns a type's config fields in declaration order, base class first.</summary>
    public static List<ConfigField> Of(Type type)
    {
        var found = type.BaseType == null ? [] : Of(type.BaseType);
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var members = type.GetMembers(own).Where(member => member is FieldInfo or PropertyInfo);
        foreach (var member in members.OrderBy(member => member.MetadataToken))
        {
            if (member.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName is { } name)
                found.Add(new ConfigField(member, name));
        }

        return found;
    }

    /// <summary>Checks whether a cell names this field, ignoring case and the JSON name's square brackets.</summary>
    public bool IsNamed(string cell) => ConfigParser.WithoutBrackets(JsonName).Equals(cell, StringComparison.OrdinalIgnoreCase);

    public void Set(object owner, object? value)
    {
        if (_member is FieldInfo field)
            field.SetValue(owner, value);
        else
            ((PropertyInfo)_member).SetValue(owner, value);
    }
}
