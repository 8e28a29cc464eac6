namespace Vek.Simulation.Behaviours;

/// <summary>Goes through its children in order and resumes at the one that was running.</summary>
/// <param name="next">The answer that leads on to the next child, and that is given when all children gave it.</param>
public abstract class ResumingComposite(Result next) : Composite
{
    private int _activeChildIndex;

    public override void OnExit()
    {
        base.OnExit();
        ActiveNode = null;
    }

    /// <summary>Begins with the first child again. The active one is not told before another takes its place.</summary>
    public override void Reset() => _activeChildIndex = 0;

    public override Result Process()
    {
        if (ChildrenCount == 0)
            return Result.Fail;

        for (; _activeChildIndex < ChildrenCount; _activeChildIndex++)
        {
            var result = Process(GetChildAtIndex(_activeChildIndex));
            if (result == next)
                continue;

            if (result is Result.Success or Result.Fail)
                _activeChildIndex = 0;
            else if (result is not (Result.Running or Result.Restart))
                throw Unexpected(result);

            return result;
        }

        ActiveNode = null;
        _activeChildIndex = 0;
        return next;
    }
}

/// <summary>Tries one child after the other until one does not fail.</summary>
public sealed class Selector() : ResumingComposite(next: Result.Fail);

/// <summary>Does one child after the other until one fails.</summary>
public sealed class Sequence() : ResumingComposite(next: Result.Success);
