using System.Collections;

namespace Vek.Simulation.Behaviours;

/// <summary>A behaviour tree node that modifies the behaviour or result of a single child. Additional children are ignored.</summary>
public abstract class Decorator : Node, IEnumerable
{
    private readonly List<Node> _child = new(1);

    public override IReadOnlyList<Node> Children => _child;

    /// <summary>The child. Throws if there is none.</summary>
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

    /// <summary>Exists only to enable collection initializer syntax.</summary>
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

/// <summary>Ticks its child and always returns a fixed result.</summary>
public sealed class ResultSetter(Result returnResult) : Decorator
{
    public override Result Process()
    {
        Child.Process();
        return returnResult;
    }
}
