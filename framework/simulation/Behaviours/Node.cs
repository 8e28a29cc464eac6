namespace Vek.Simulation.Behaviours;

/// <summary>What a node says after its part of a tick.</summary>
public enum Result
{
    Success = 0,
    Fail = 1,

    /// <summary>It wants to go on with the next tick.</summary>
    Running = 2,

    /// <summary>Like running, for a node that begins its work anew.</summary>
    Restart = 3,
}

/// <summary>
/// A node of a behaviour tree. A tree is built once, as nested collections, and ticked from its root; each node asks its children as it
/// sees fit. Nodes that watch over which child is active tell it when that changes.
/// </summary>
public abstract class Node : IBehaviourNode
{
    /// <summary>Between <see cref="OnEnter"/> and <see cref="OnExit"/>.</summary>
    public bool IsActive { get; private set; }

    public Node? Parent { get; private set; }

    public abstract IReadOnlyList<Node> Children { get; }

    public virtual void OnEnter() => IsActive = true;

    public virtual void OnExit() => IsActive = false;

    public virtual void Update() => Process();

    public virtual void Reset()
    {
    }

    /// <summary>One tick.</summary>
    public abstract Result Process();

    public virtual void AddChild(Node child)
    {
        ArgumentNullException.ThrowIfNull(child);
        child.Parent = this;
    }

    public virtual void RemoveChild(Node child) => child.Parent = null;

    /// <summary>For a child that answers with something that is no result.</summary>
    protected static Exception Unexpected(Result result) =>
        new ArgumentOutOfRangeException(nameof(result), result, "a node answered with an unknown result");
}
