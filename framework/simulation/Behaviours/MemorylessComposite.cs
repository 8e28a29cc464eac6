namespace Vek.Simulation.Behaviours;

/// <summary>Goes through its children from the first one in every tick. It does not tell them which of them is active.</summary>
/// <param name="last">The answer that ends a tick, besides that of a child that wants to go on.</param>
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

/// <summary>Looks in every tick for the first child that does not fail.</summary>
public sealed class MemorylessSelector() : MemorylessComposite(last: Result.Success);

/// <summary>Repeats in every tick what succeeded before it goes on.</summary>
public sealed class MemorylessSequence() : MemorylessComposite(last: Result.Fail);
