using System.Collections;

namespace Vek.Simulation.Behaviours;

/// <summary>A behaviour tree node with an ordered list of children.</summary>
public abstract class Composite : Node, IEnumerable
{
    private readonly List<Node> _children = [];
    private Node? _activeNode;

    public override IReadOnlyList<Node> Children => _children;

    public int ChildrenCount => _children.Count;

    /// <summary>The active child, or null. Changing it calls <c>OnExit</c> on the old child and <c>OnEnter</c> on the new one.</summary>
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

    /// <summary>Exists only to enable collection initializer syntax.</summary>
    IEnumerator IEnumerable.GetEnumerator() => throw new NotSupportedException();

    /// <summary>Activates a child and ticks it.</summary>
    protected Result Process(Node child)
    {
        ActiveNode = child;
        return child.Process();
    }
}
