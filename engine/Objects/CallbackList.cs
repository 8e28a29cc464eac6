namespace Vek.Engine.Objects;

/// <summary>The components that take part in one phase, by declared order, then by creation. Those that are off are passed over.</summary>
internal sealed class CallbackList(Callbacks callback)
{
    public static readonly Comparison<Component> ByOrder = static (a, b) =>
        a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.CreationNumber.CompareTo(b.CreationNumber);

    private readonly List<Component> _components = [];
    private bool _isSorted = true;

    public bool HasDestroyed { get; set; }

    /// <summary>Its first turn comes with the next run. A class without the callback stays out.</summary>
    public void AddIfCalled(Component component)
    {
        if (!component.Kind.Has(callback))
            return;

        _components.Add(component);
        _isSorted = false;
    }

    public void Run()
    {
        if (HasDestroyed)
        {
            HasDestroyed = false;
            _components.RemoveAll(static component => component.IsDestroyed);
        }

        if (!_isSorted)
        {
            _isSorted = true;
            _components.Sort(ByOrder);
        }

        foreach (var component in _components)
        {
            if (component.IsOn)
                component.Call(callback);
        }
    }
}
