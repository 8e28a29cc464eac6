/*
 * Deep-copies object graphs by reflection, and separately copies selected fields from one object
 * onto another. A deep copy carries one reference-keyed map from source to copy through the whole
 * recursion, so an object reached twice is copied once and cycles end. How a type is copied is
 * decided once, stored as a plan shared by all threads, and then followed for each object of that
 * type.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vek.Core.Configuration;

/// <summary>Copies configuration objects.</summary>
public static class ObjectCopier
{
    private static readonly MethodInfo ShallowCopier =
        typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!;

    private static readonly MethodInfo CollectionCopier =
        typeof(ObjectCopier).GetMethod(nameof(CopyItems), BindingFlags.Static | BindingFlags.NonPublic)!;

    private static readonly ConcurrentDictionary<Type, TypePlan> Plans = new();

    /// <summary>
    /// Creates a deep copy that preserves shared references within the graph. Every class in the graph must be a collection or have
    /// <see cref="SerializableAttribute"/>.
    /// </summary>
    public static T Clone<T>(T source) => (T)Copy(source, new Dictionary<object, object>(ReferenceEqualityComparer.Instance))!;

    /// <summary>Shallow-copies the given fields, by default the public fields of T.</summary>
    public static void CloneFields<T>(T dst, T src, IReadOnlyList<FieldInfo>? fieldsToClone = null) where T : class
    {
        // The default list comes from the static type T, so members declared only in a derived
        // class are skipped. Reference values are assigned as they are: afterwards dst and src
        // share the same lists and nested objects.
        foreach (var field in fieldsToClone ?? ConfigFields.Of(typeof(T)))
            field.SetValue(dst, field.GetValue(src));
    }

    private static object? Copy(object? source, Dictionary<object, object> copies)
    {
        if (source == null)
            return null;

        // Uses the runtime type, so a field declared as a base class or interface still yields a
        // copy of the actual class.
        var plan = Plans.GetOrAdd(source.GetType(), PlanFor);
        if (plan.IsShared)
            return source;

        if (copies.TryGetValue(source, out var known))
            return known;

        if (plan.ItemCopier != null)
        {
            // Registered before it is filled, so an item that refers back to its collection finds
            // this copy instead of recursing forever.
            var collection = copies[source] = Activator.CreateInstance(source.GetType())!;
            plan.ItemCopier(source, collection, copies);
            return collection;
        }

        // Runs no constructor. For a boxed struct this yields a new box, which the field writes
        // below can change without touching the source.
        var copy = ShallowCopier.Invoke(source, null)!;
        if (!source.GetType().IsValueType)
            copies[source] = copy;

        if (plan.HasElementsToCopy)
            CopyElements((Array)copy, copies);

        foreach (var field in plan.FieldsToCopy)
            field.SetValue(copy, Copy(field.GetValue(source), copies));

        return copy;
    }

    private static void CopyElements(Array array, Dictionary<object, object> copies)
    {
        for (var i = 0; i < array.Length; i++)
            array.SetValue(Copy(array.GetValue(i), copies), i);
    }

    private static void CopyItems<TItem>(object source, object copy, Dictionary<object, object> copies)
    {
        // A dictionary's items are key-value pairs, so its keys are copied before being added and
        // are hashed as copies.
        foreach (var item in (ICollection<TItem>)source)
            ((ICollection<TItem>)copy).Add((TItem)Copy(item, copies)!);
    }

    private static TypePlan PlanFor(Type type)
    {
        if (IsImmutable(type))
            return new TypePlan { IsShared = true };

        if (type.IsArray)
            return new TypePlan { HasElementsToCopy = !IsImmutable(type.GetElementType()!) };

        // Copy collections item by item: a field-wise copy would corrupt hash-based ones.
        var collection = type.GetInterfaces().FirstOrDefault(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(ICollection<>));
        // Collections without a public parameterless constructor fall through and are copied field
        // by field, if the checks below allow it.
        if (collection != null && type.GetConstructor([]) != null)
        {
            var copier = CollectionCopier.MakeGenericMethod(collection.GenericTypeArguments);
            return new TypePlan { ItemCopier = copier.CreateDelegate<ItemCopier>() };
        }

        var isDeclared = type.IsValueType || type.IsDefined(typeof(SerializableAttribute), false);
        if (!isDeclared || typeof(Delegate).IsAssignableFrom(type))
            throw new InvalidOperationException($"{type} cannot be copied: mark it with {nameof(SerializableAttribute)}");

        // The shallow copy already carries the other fields. For KeyValuePair<int, List<int>>,
        // only the value field is listed.
        return new TypePlan { FieldsToCopy = [.. ConfigFields.All(type).Where(field => !IsImmutable(field.FieldType))] };
    }

    private static bool IsImmutable(Type type) =>
        type == typeof(string) || (type.IsValueType && !ContainsReferences(type));

    private static bool ContainsReferences(Type type) =>
        (bool)typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!
            .MakeGenericMethod(type).Invoke(null, null)!;

    private delegate void ItemCopier(object source, object copy, Dictionary<object, object> copies);

    private sealed class TypePlan
    {
        public bool IsShared { get; init; }

        public bool HasElementsToCopy { get; init; }

        public ItemCopier? ItemCopier { get; init; }

        public FieldInfo[] FieldsToCopy { get; init; } = [];
    }
}
