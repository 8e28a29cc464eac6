using Vek.Core.Geometry;

namespace Vek.Simulation.Messages;

/// <summary>What clients were last told about one value.</summary>
/// <param name="before">What they take it for before anybody tells them.</param>
internal struct Reported<T>(T before)
{
    private T _value = before;
    private Repeats _repeats;

    /// <summary>Whether there is something to tell; it then counts as told.</summary>
    public bool HasChanged(T value, bool onlyChanges)
    {
        if (onlyChanges && AreEqual(value, _value))
            return false;

        _value = value;
        return true;
    }

    /// <summary>The same for what may get lost on its way.</summary>
    public bool HasChangedLately(T value, bool onlyChanges) => _repeats.AreDue(HasChanged(value, onlyChanges));

    private static bool AreEqual(T a, T b) =>
        a is Vector2 vectorA && b is Vector2 vectorB ? vectorA == vectorB : EqualityComparer<T>.Default.Equals(a, b);
}

/// <summary>
/// Has a value told again for a few ticks after its last change: whoever misses the one message that a vehicle has stopped would see it
/// standing where it isn't.
/// </summary>
internal struct Repeats
{
    // With five datagrams lost in a hundred, one stop in 160,000 goes unnoticed.
    private const byte AfterChange = 3;

    private byte _left;

    public bool AreDue(bool hasChanged)
    {
        if (hasChanged)
            _left = AfterChange;
        else if (_left > 0)
            _left--;
        else
            return false;

        return true;
    }
}
