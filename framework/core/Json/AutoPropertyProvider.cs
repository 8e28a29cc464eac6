using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Serialization;

namespace Vek.Core.Json;

/// <summary>
/// Accesses an auto-property through its backing field. This avoids the accessor that the JSON library would compile for each of about a
/// thousand properties that are read only once.
/// </summary>
internal sealed class AutoPropertyProvider(FieldInfo field) : IValueProvider
{
    public static IValueProvider? Of(MemberInfo member) =>
        member is PropertyInfo { SetMethod: { } setter } && setter.IsDefined(typeof(CompilerGeneratedAttribute), false)
        && member.DeclaringType!.GetField($"<{member.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) is { } field
            ? new AutoPropertyProvider(field)
            : null;

    public object? GetValue(object target) => field.GetValue(target);

    public void SetValue(object target, object? value) => field.SetValue(target, value);
}
