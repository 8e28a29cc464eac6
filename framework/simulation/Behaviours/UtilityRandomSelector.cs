/*
 * Draws a child with a chance proportional to its utility and keeps ticking it while it returns
 * Running. Choose only sets the index; the inherited Process then makes that child active, which
 * exits the previous one. Any other known result, or a removed child, makes the next tick draw
 * again.
 */
namespace Vek.Simulation.Behaviours;

/// <summary>Picks a random child, weighted by utility, and runs it until it finishes or a recheck is due.</summary>
public sealed class UtilityRandomSelector(IRecheckUtility recheckProvider) : Composite
{
    private float[] _childrenUtilityValues = [];
    private int _activeChildIndex;
    private bool _needGenerateNewActiveChildIndex = true;

    public override void AddChild(Node child)
    {
        // Choose casts each child to UtilityNode and relies on this check.
        CheckKind(child);
        base.AddChild(child);
    }

    public override void RemoveChild(Node child)
    {
        CheckKind(child);
        base.RemoveChild(child);
        // Removal shifts the indices, so the stored one may now mean another child or none.
        _needGenerateNewActiveChildIndex = true;
    }

    public override void OnEnter()
    {
        base.OnEnter();
        recheckProvider.Reset();
    }

    public override void OnExit()
    {
        base.OnExit();
        ActiveNode = null;
        for (var i = 0; i < ChildrenCount; i++)
            GetChildAtIndex(i).Reset();
    }

    public override void Reset()
    {
        base.Reset();
        _needGenerateNewActiveChildIndex = true;
    }

    public override Result Process()
    {
        if (ChildrenCount == 0)
            return Result.Fail;

        // A recheck may draw the running child again; ActiveNode then stays the same, and the
        // child continues without OnExit or OnEnter.
        if (recheckProvider.NeedRecheck || _needGenerateNewActiveChildIndex)
        {
            Choose();
            _needGenerateNewActiveChildIndex = false;
        }

        var result = Process(GetChildAtIndex(_activeChildIndex));
        switch (result)
        {
            case Result.Success or Result.Fail or Result.Restart:
                // Exits the finished child, which also resets its utility provider before the next
                // draw.
                Reset();
                return result;

            case Result.Running:
                return result;

            default:
                throw Unexpected(result);
        }
    }

    private static void CheckKind(Node child)
    {
        if (child == null)
            throw new ArgumentNullException(nameof(child), "Child cannot be null");

        if (child is not UtilityNode)
            throw new NotSupportedException("Can use only UtilityNode as child");
    }

    private void Choose()
    {
        if (_childrenUtilityValues.Length != ChildrenCount)
            _childrenUtilityValues = new float[ChildrenCount];

        var sum = 0f;
        for (var i = 0; i < ChildrenCount; i++)
        {
            // Stored so that the sum and the subtraction below use the same numbers, even if a
            // provider's value changes between reads.
            _childrenUtilityValues[i] = ((UtilityNode)GetChildAtIndex(i)).UtilityValue;
            sum += _childrenUtilityValues[i];
        }

        var rest = Random.Instance.Range(0f, sum);
        for (var i = 0; i < ChildrenCount; i++)
        {
            // With utilities 1 and 3, a draw of 2.5 leaves 1.5 after the first child and -1.5
            // after the second, which is chosen.
            rest -= _childrenUtilityValues[i];
            if (rest > 0)
                continue;

            _activeChildIndex = i;
            return;
        }
    }
}

/// <summary>A child of a <see cref="UtilityRandomSelector"/>, with its utility score.</summary>
public sealed class UtilityNode(IUtility utilityProvider) : Decorator
{
    public float UtilityValue => utilityProvider.UtilityValue;

    public override Result Process() => Child.Process();

    public override void OnExit()
    {
        utilityProvider.Reset();
        base.OnExit();
    }
}
