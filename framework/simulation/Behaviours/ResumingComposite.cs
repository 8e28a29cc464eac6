namespace Vek.Simulation.Behaviours;

/// <summary>
/// A composite that runs its children in order and resumes at the one that was running. After an exit it starts anew: a wait that follows a
/// drive makes no sense elsewhere.
/// </summary>
/// <param name="next">The child result that advances to the next child. Also returned when all children have returned it.</param>
public abstract class ResumingComposite(Result next) : Composite
{
    private int _activeChildIndex;

    public override void OnExit()
    {
        base.OnExit();
        ActiveNode = null;
        _activeChildIndex = 0;
    }

    /// <summary>Restarts from the first child. The active child doesn't get <c>OnExit</c> until another one replaces it.</summary>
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

/// <summary>Runs its children in order until one doesn't fail.</summary>
public sealed class Selector() : ResumingComposite(next: Result.Fail);

/// <summary>Runs its children in order until one fails.</summary>
public sealed class Sequence() : ResumingComposite(next: Result.Success);
