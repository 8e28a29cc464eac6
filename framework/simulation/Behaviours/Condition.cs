/*
 * Evaluates the condition anew on every tick, so the branch can change while the old one is still
 * running; ActiveNode then exits the old child before it enters the new one.
 */
namespace Vek.Simulation.Behaviours;

/// <summary>Runs its first child while a condition is true, and its second child otherwise.</summary>
public class Condition : Composite
{
    private const int MaxChildren = 2;

    public Func<bool> ConditionHandler { get; set; } = () => false;

    public bool HasNodeForTrueResult => ChildrenCount > 0;

    public bool HasNodeForFalseResult => ChildrenCount > 1;

    public Node NodeForTrueResult => GetChildAtIndex(0);

    public Node NodeForFalseResult => GetChildAtIndex(1);

    public override void AddChild(Node child)
    {
        if (ChildrenCount == MaxChildren)
            throw new NotSupportedException("Cannot contain more than 2 nodes");

        base.AddChild(child);
    }

    public override void OnExit()
    {
        base.OnExit();
        // The base call only clears IsActive. This also exits the running branch, so that the next
        // tick enters its branch afresh.
        ActiveNode = null;
    }

    public override Result Process()
    {
        if (ConditionHandler())
            return HasNodeForTrueResult ? Process(NodeForTrueResult) : Result.Success;

        return HasNodeForFalseResult ? Process(NodeForFalseResult) : Result.Fail;
    }
}
