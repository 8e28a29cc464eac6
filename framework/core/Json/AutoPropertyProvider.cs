using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Serialization;

namespace Vek.Core.Json;

/// <summary>
/// Reads and writes a property that only stands for its field. For others the JSON library compiles code of their own, one by one; a game has
/// a thousand properties that it reads once.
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
