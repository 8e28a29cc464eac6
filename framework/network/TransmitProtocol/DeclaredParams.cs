using System.Collections.Concurrent;
using System.Reflection;

namespace Vek.Network.TransmitProtocol;

/// <summary>Finds the parameters that a message or record class declares as readonly fields, in declaration order.</summary>
internal static class DeclaredParams
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> FieldsOfType = [];

    /// <summary>
    /// Adds the parameters declared by the owner's class and its base classes, excluding <paramref name="root"/>. Safe to call from the
    /// root's constructor, because field initializers run before it.
    /// </summary>
    public static void AddTo(ParamsCollection body, object owner, Type root)
    {
        var type = owner.GetType();
        if (type == root)
            return;

        var fields = FieldsOfType.GetOrAdd(type, Find, root);
        body.EnsureCapacity(fields.Length);
        foreach (var field in fields)
        {
            body.Add((BaseParam?)field.GetValue(owner) ?? throw new InvalidOperationException(
                $"{field.DeclaringType}.{field.Name} must get its parameter where it is declared; "
                + "one that is added by hand is not readonly."));
        }
    }

    private static FieldInfo[] Find(Type type, Type root)
    {
        var fields = new List<FieldInfo>();
        for (var level = type; level != null && level != root; level = level.BaseType)
        {
            var declared = level
                .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => field.IsInitOnly && field.FieldType.IsAssignableTo(typeof(BaseParam)))
                .OrderBy(field => field.MetadataToken); // metadata tokens follow declaration order

            fields.InsertRange(0, declared);
        }

        return [.. fields];
    }
}
