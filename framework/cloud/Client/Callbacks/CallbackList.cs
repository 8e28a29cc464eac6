namespace Vek.Cloud.Client.Callbacks;

/// <summary>
/// The targets of one callback interface, in registration order. It may be modified while it is enumerated: an added target is visited
/// in the same pass, and a removal never makes another target miss its call.
/// </summary>
internal sealed class CallbackList<T>
    where T : class, ICloudCallback
{
    // A removed target leaves a null slot while an enumeration is running.
    private readonly List<T?> _targets = [];
    private int _activeEnumerations;

    /// <summary>Ignores a target that doesn't implement <typeparamref name="T"/>.</summary>
    public void Add(ICloudCallback target)
    {
        if (target is T typed)
            _targets.Add(typed);
    }

    /// <summary>Removes the first occurrence of the target, if any.</summary>
    public void Remove(ICloudCallback target)
    {
        if (target is T typed && _targets.IndexOf(typed) is >= 0 and var index)
            _targets[index] = null;

        Compact();
    }

    public Enumerator GetEnumerator()
    {
        _activeEnumerations++;
        return new Enumerator(this);
    }

    private void Compact()
    {
        if (_activeEnumerations == 0)
            _targets.RemoveAll(static target => target == null);
    }

    public struct Enumerator(CallbackList<T> list) : IDisposable
    {
        private int _index = -1;

        public readonly T Current => list._targets[_index]!;

        public bool MoveNext()
        {
            while (++_index < list._targets.Count)
            {
                if (list._targets[_index] != null)
                    return true;
            }

            return false;
        }

        public readonly void Dispose()
        {
            list._activeEnumerations--;
            list.Compact();
        }
    }
}
