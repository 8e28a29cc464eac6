/*
 * Enters children as the loop first reaches them and counts them in _activeCount. A Success, Fail
 * or Restart from a child, an exit or a reset calls OnExit on just those. The next tick then
 * enters them again from the first.
 */
namespace Vek.Simulation.Behaviours;

/// <summary>Ticks all children on every tick until one finishes, and returns that child's result.</summary>
public sealed class Parallel : Composite
{
    private int _activeCount; // the number of leading children that are active

    public override void RemoveChild(Node child)
    {
        for (var i = 0; i < _activeCount; i++)
        {
            if (GetChildAtIndex(i) != child)
                continue;

            child.OnExit();
            // Later children move down one index: with three active, removing index 1 leaves two,
            // at 0 and 1.
            _activeCount--;
            break;
        }

        base.RemoveChild(child);
    }

    public override void OnExit()
    {
        base.OnExit();
        ExitChildren();
    }

    public override void Reset() => ExitChildren();

    public override Result Process()
    {
        if (ChildrenCount == 0)
            return Result.Fail;

        var result = Result.Running;
        for (var i = 0; i < ChildrenCount; i++)
        {
            var child = GetChildAtIndex(i);
            if (i == _activeCount)
            {
                _activeCount++;
                child.OnEnter();
            }

            result = child.Process();
            if (result is not (Result.Success or Result.Fail or Result.Restart))
                continue;

            ExitChildren();
            break;
        }

        return result;
    }

    private void ExitChildren()
    {
        var count = _activeCount;
        // Cleared first, so that an OnExit that leads back here finds nothing left to exit.
        _activeCount = 0;
        for (var i = 0; i < count; i++)
            GetChildAtIndex(i).OnExit();
    }
}
