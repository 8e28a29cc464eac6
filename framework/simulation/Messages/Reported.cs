using Vek.Core.Geometry;

namespace Vek.Simulation.Messages;

/// <summary>Tracks the last sent value of a field, for delta updates.</summary>
/// <param name="before">The value that the receiver assumes before the first update.</param>
internal struct Reported<T>(T before)
{
    private T _value = before;
    private Repeats _repeats;

    /// <summary>True if the last call of <see cref="HasChangedLately"/> used up the repeats.</summary>
    public readonly bool HasSettled => _repeats.AreUsedUp;

    /// <summary>Checks whether the value needs to be sent, and if so records it as sent.</summary>
    public bool HasChanged(T value, bool onlyChanges)
    {
        if (onlyChanges && AreEqual(value, _value))
            return false;

        _value = value;
        return true;
    }

    /// <summary>Like <see cref="HasChanged"/>, but stays true for a few more calls, for values that are sent unreliably.</summary>
    public bool HasChangedLately(T value, bool onlyChanges) => _repeats.AreDue(HasChanged(value, onlyChanges));

    private static bool AreEqual(T a, T b) =>
        a is Vector2 vectorA && b is Vector2 vectorB ? vectorA == vectorB : EqualityComparer<T>.Default.Equals(a, b);
}

/// <summary>
/// Repeats a value for a few ticks after its last change. Otherwise a client that missed a vehicle's final update would show it in the
/// wrong place.
/// </summary>
internal struct Repeats
{
    // At 5% packet loss, all four copies are lost once in 160,000 times.
    private const byte AfterChange = 3;

    private byte _left;

    public readonly bool AreUsedUp => _left == 0;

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
