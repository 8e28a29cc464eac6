using System.Collections;
using Vek.Engine.Objects;

namespace Vek.Engine.Templates;

/// <summary>Clones an object hierarchy. References into the hierarchy are remapped to the clones; all others are kept.</summary>
internal sealed class ObjectCopier
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> _components = [];

    /// <summary>Returns the clone, which stays inactive until the enclosing <see cref="Construction"/> ends.</summary>
    public SceneObject Copy(SceneObject original)
    {
        var copy = Shape(original, null);
        foreach (var (from, to) in _components)
            CopiedValues.Of(from.GetType()).Copy(from, to, Map);

        return copy;
    }

    private SceneObject Shape(SceneObject original, Transform? parent)
    {
        var copy = new SceneObject(original.Name, parent, (Transform)New(original.Transform));
        (copy.Tag, copy.Layer) = (original.Tag, original.Layer);
        _copies.Add(original, copy);
        foreach (var component in original.Components)
        {
            if (component.IsDestroyed)
                continue;

            var twin = component is Transform ? copy.Transform : copy.Add(New(component));
            _copies.Add(component, twin);
            _components.Add((component, twin));
        }

        foreach (var child in original.Transform.Children)
        {
            if (!child.IsDestroyed)
                Shape(child.Object, copy.Transform);
        }

        copy.SetActive(original.IsActive);
        return copy;
    }

    private static Component New(Component component) =>
        component.GetType().GetConstructor(Type.EmptyTypes)?.Invoke(null) as Component
        ?? throw new InvalidOperationException($"{component} can't be copied: its class has no parameterless constructor");

    private object? Map(object? value)
    {
        if (value == null || value is string || value.GetType().IsPrimitive)
            return value;

        if (_copies.TryGetValue(value, out var known))
            return known;

        return value switch
        {
            SceneObject or Component => value,
            Array array => Fill(array, Array.CreateInstance(array.GetType().GetElementType()!, array.Length)),
            IList { IsReadOnly: false, IsFixedSize: false } list => Fill(list, (IList)Activator.CreateInstance(list.GetType())!),
            IDictionary { IsReadOnly: false } table => Fill(table, (IDictionary)Activator.CreateInstance(table.GetType())!),
            _ => value.GetType().IsDefined(typeof(CopiedAttribute), false) ? CopyPlain(value) : value,
        };
    }

    private Array Fill(Array from, Array to)
    {
        for (var i = 0; i < from.Length; i++)
            to.SetValue(Map(from.GetValue(i)), i);

        return to;
    }

    private IList Fill(IList from, IList to)
    {
        foreach (var item in from)
            to.Add(Map(item));

        return to;
    }

    private IDictionary Fill(IDictionary from, IDictionary to)
    {
        foreach (DictionaryEntry entry in from)
            to.Add(Map(entry.Key)!, Map(entry.Value));

        return to;
    }

    private object CopyPlain(object original)
    {
        var copy = Activator.CreateInstance(original.GetType())!;
        _copies.Add(original, copy);
        CopiedValues.Of(original.GetType()).Copy(original, copy, Map);
        return copy;
    }
}
