using Vek.Simulation.Behaviours;

namespace Vek.Simulation.Unplaced;

/// <summary>
/// A composite that starts from its first child on every tick. It doesn't call <c>OnEnter</c> or <c>OnExit</c> on its children.
/// </summary>
/// <param name="last">The child result that ends the tick, in addition to Running and Restart.</param>
public abstract class MemorylessComposite(Result last) : Composite
{
    public override void Reset()
    {
    }

    public override Result Process()
    {
        var result = Result.Fail;
        for (var i = 0; i < ChildrenCount; i++)
        {
            result = GetChildAtIndex(i).Process();
            if (result == last || result is Result.Running or Result.Restart)
                break;
        }

        return result;
    }
}

/// <summary>A selector that searches from its first child on every tick for one that doesn't fail.</summary>
public sealed class MemorylessSelector() : MemorylessComposite(last: Result.Success);

/// <summary>A sequence that reruns from its first child on every tick.</summary>
public sealed class MemorylessSequence() : MemorylessComposite(last: Result.Fail);
