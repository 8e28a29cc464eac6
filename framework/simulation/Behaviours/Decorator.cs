using System.Collections;

namespace Vek.Simulation.Behaviours;

/// <summary>Changes what its one child does or says. Further children are ignored.</summary>
public abstract class Decorator : Node, IEnumerable
{
    private readonly List<Node> _child = new(1);

    public override IReadOnlyList<Node> Children => _child;

    /// <summary>A decorator without a child is of no use: asking it anything fails.</summary>
    protected Node Child => _child[0];

    public void Add(Node node) => AddChild(node);

    public override void AddChild(Node child)
    {
        if (child == null || _child.Count > 0)
            return;

        base.AddChild(child);
        _child.Add(child);
    }

    public override void RemoveChild(Node child)
    {
        if (_child.Remove(child))
            base.RemoveChild(child);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Child.OnEnter();
    }

    public override void OnExit()
    {
        base.OnExit();
        Child.OnExit();
    }

    public override void Reset() => Child.Reset();

    /// <summary>Only there so that a tree can be written as nested collections.</summary>
    IEnumerator IEnumerable.GetEnumerator() => throw new NotImplementedException();
}

public sealed class Inverter : Decorator
{
    public override Result Process() => Child.Process() switch
    {
        Result.Success => Result.Fail,
        Result.Fail => Result.Success,
        Result.Running => Result.Running,
        Result.Restart => Result.Restart,
        var result => throw Unexpected(result),
    };
}

/// <summary>Lets its child work, and says what it always says.</summary>
public sealed class ResultSetter(Result returnResult) : Decorator
{
    public override Result Process()
    {
        Child.Process();
        return returnResult;
    }
}
