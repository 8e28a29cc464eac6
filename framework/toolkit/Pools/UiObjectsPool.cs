using Vek.Core.Logging;
using Vek.Core.Pools;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Pools;

/// <summary>A pool for UI lists that are rebuilt as a whole. Tracks the acquired elements and keeps them in acquisition order.</summary>
public class UiObjectsPool<T> where T : Component, IPoolable
{
    private readonly List<T> _acquiredElems = [];

    private SceneObjectPool<T>? _gameObjectPool;

    /// <summary>Creates an uninitialized pool. Set <see cref="Parent"/> and call <see cref="InitPool"/> before use.</summary>
    public UiObjectsPool()
    {
    }

    public UiObjectsPool(string template, Transform parent, int count)
    {
        Template = template;
        Parent = parent;
        InitPool(count);
    }

    /// <summary>The name of the elements' template. Defaults to their class name.</summary>
    public string Template { get; init; } = typeof(T).Name;

    /// <summary>The elements' parent, usually a layout group.</summary>
    public Transform? Parent { get; init; }

    public bool IsInitialized => _gameObjectPool != null;

    /// <param name="count">The maximum number of idle elements.</param>
    public void InitPool(int count) => _gameObjectPool = new SceneObjectPool<T>(Template, Parent, count);

    /// <summary>Acquires an element and places it after those acquired earlier.</summary>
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
