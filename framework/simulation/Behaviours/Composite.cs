using System.Collections;

namespace Vek.Simulation.Behaviours;

/// <summary>Chooses among its children, in their order.</summary>
public abstract class Composite : Node, IEnumerable
{
    private readonly List<Node> _children = [];
    private Node? _activeNode;

    public override IReadOnlyList<Node> Children => _children;

    public int ChildrenCount => _children.Count;

    /// <summary>The child at work, if any. The one before hears that it no longer is, and the new one that it is.</summary>
    protected Node? ActiveNode
    {
        get => _activeNode;
        set
        {
            if (_activeNode == value)
                return;

            _activeNode?.OnExit();
            _activeNode = value;
            _activeNode?.OnEnter();
        }
    }

    public Node GetChildAtIndex(int index) => _children[index];

    public void Add(params ReadOnlySpan<Node> nodes)
    {
        foreach (var node in nodes)
            AddChild(node);
    }

    public override void AddChild(Node child)
    {
        base.AddChild(child);
        _children.Add(child);
    }

    public override void RemoveChild(Node child)
    {
        if (_children.Remove(child))
            base.RemoveChild(child);
    }

    public override void Reset() => ActiveNode = null;

    /// <summary>Only there so that a tree can be written as nested collections.</summary>
    IEnumerator IEnumerable.GetEnumerator() => throw new NotSupportedException();

    /// <summary>Makes the child the active one and lets it work.</summary>
    protected Result Process(Node child)
    {
        ActiveNode = child;
        return child.Process();
    }
}
