namespace Vek.Simulation.Behaviours;

/// <summary>A leaf node of a behaviour tree.</summary>
public abstract class EndPoint : Node
{
    public sealed override IReadOnlyList<Node> Children => [];

    public sealed override void AddChild(Node child) => throw new InvalidOperationException("Cannot add child to end point");

    public sealed override void RemoveChild(Node child) => throw new InvalidOperationException("Cannot remove child from end point");
}

public sealed class ResultValue(Result value) : EndPoint
{
    public override Result Process() => value;
}

/// <summary>A leaf node that returns a delegate's result, or fails if the delegate is null.</summary>
public sealed class DelegateValue(DelegateValue.ResultDelegate? result) : EndPoint
{
    public delegate Result ResultDelegate();

    public override Result Process() => result?.Invoke() ?? Result.Fail;
}
