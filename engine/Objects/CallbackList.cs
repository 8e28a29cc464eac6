namespace Vek.Engine.Objects;

/// <summary>The components of one frame phase, sorted by declared order, then by creation. Disabled ones are skipped.</summary>
internal sealed class CallbackList(Callbacks callback)
{
    public static readonly Comparison<Component> ByOrder = static (a, b) =>
        a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.CreationNumber.CompareTo(b.CreationNumber);

    private readonly List<Component> _components = [];
    private bool _isSorted = true;

    public bool HasDestroyed { get; set; }

    /// <summary>Adds a component from the next run on, if its class overrides the callback.</summary>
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
