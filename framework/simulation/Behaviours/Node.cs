namespace Vek.Simulation.Behaviours;

/// <summary>The result of ticking a behaviour tree node.</summary>
public enum Result
{
    Success = 0,
    Fail = 1,

    /// <summary>The node continues on the next tick.</summary>
    Running = 2,

    /// <summary>Like <see cref="Running"/>, but the node is starting over.</summary>
    Restart = 3,
}

/// <summary>
/// A behaviour tree node. Trees are built once with collection initializers and ticked from the root. Composites that track an active child
/// call <see cref="OnEnter"/> and <see cref="OnExit"/> when it changes.
/// </summary>
public abstract class Node : IBehaviourNode
{
    /// <summary>True between <see cref="OnEnter"/> and <see cref="OnExit"/>.</summary>
    public bool IsActive { get; private set; }

    public Node? Parent { get; private set; }

    public abstract IReadOnlyList<Node> Children { get; }

    public virtual void OnEnter() => IsActive = true;

    public virtual void OnExit() => IsActive = false;

    public virtual void Update() => Process();

    public virtual void Reset()
    {
    }

    /// <summary>Ticks the node.</summary>
    public abstract Result Process();

    public virtual void AddChild(Node child)
    {
        ArgumentNullException.ThrowIfNull(child);
        child.Parent = this;
    }

    public virtual void RemoveChild(Node child) => child.Parent = null;

    /// <summary>Creates the exception for an undefined <see cref="Result"/> value.</summary>
    protected static Exception Unexpected(Result result) =>
        new ArgumentOutOfRangeException(nameof(result), result, "a node returned an unknown result");
}
