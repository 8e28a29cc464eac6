using Vek.Core.Logging;
using Vek.Core.Pools;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Pools;

/// <summary>
/// A pool for lists on the screen that are filled anew as a whole: it knows what it handed out and keeps it in that order.
/// </summary>
public class UiObjectsPool<T> where T : Component, IPoolable
{
    private readonly List<T> _acquiredElems = [];

    private SceneObjectPool<T>? _gameObjectPool;

    /// <summary>To be given its parent and to be made ready with <see cref="InitPool"/>.</summary>
    public UiObjectsPool()
    {
    }

    public UiObjectsPool(string template, Transform parent, int count)
    {
        Template = template;
        Parent = parent;
        InitPool(count);
    }

    /// <summary>The name of the elements' template; that of their class unless told otherwise.</summary>
    public string Template { get; init; } = typeof(T).Name;

    /// <summary>Holds the elements, usually a layout group.</summary>
    public Transform? Parent { get; init; }

    public bool IsInitialized => _gameObjectPool != null;

    /// <param name="count">How many idle elements are kept.</param>
    public void InitPool(int count) => _gameObjectPool = new SceneObjectPool<T>(Template, Parent, count);

    /// <summary>An element that stands after those handed out before.</summary>
    public T Acquire()
    {
        var pool = _gameObjectPool ?? throw new InvalidOperationException($"The pool of {typeof(T).Name} needs {nameof(InitPool)} first.");
        var element = pool.Acquire();
        element.Transform.SiblingIndex = _acquiredElems.Count;
        _acquiredElems.Add(element);
        return element;
    }

    public void Release(T obj)
    {
        if (!_acquiredElems.Remove(obj))
        {
            Log.Error("Object was not spawned thrue pool");
            return;
        }

        _gameObjectPool!.Release(obj);
    }

    public void ReleaseAllAcquired()
    {
        foreach (var element in _acquiredElems)
            _gameObjectPool!.Release(element);

        _acquiredElems.Clear();
    }
}
