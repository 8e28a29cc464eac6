namespace Vek.Core.Pools;

/// <summary>
/// A bounded, thread-safe LIFO object pool. Callbacks run under the pool's lock and must not use the same pool. Releasing an object twice
/// is not detected.
/// </summary>
public class ObjectPool<TObject>(int maxSize)
{
    /// <summary>When false, the pool creates a new object on every acquire and destroys every released one.</summary>
    public bool IsEnabled { get; set; } = true;

    public int MaxSize { get; } = maxSize;

    /// <summary>The number of idle objects in the pool.</summary>
    public int ObjectsAmount { get; protected set; }

    /// <summary>Creates an object. <see cref="Enabler"/> is not called for new objects.</summary>
    public Func<TObject>? Constructor { private get; set; }

    /// <summary>Called when an idle object is reused.</summary>
    public Action<TObject>? Enabler { private get; set; }

    /// <summary>Called for every released object, whether or not the pool keeps it.</summary>
    public Action<TObject>? Disabler { private get; set; }

    /// <summary>Called to destroy an object that the pool discards.</summary>
    public Action<TObject>? Destoyer { private get; set; }

    /// <summary>The idle objects, oldest first. Only the first <see cref="ObjectsAmount"/> slots are in use.</summary>
    protected TObject[] Objects { get; } = new TObject[maxSize];

    protected Lock Locker { get; } = new();

    public TObject Acquire()
    {
        lock (Locker)
        {
            if (!IsEnabled || ObjectsAmount == 0)
                return (Constructor ?? throw new InvalidOperationException($"A pool of {typeof(TObject)} needs a Constructor."))();

            var obj = TakeNewest();
            Enabler?.Invoke(obj);
            return obj;
        }
    }

    /// <summary>Returns an object to the pool. Returns false if it was destroyed because the pool is full or disabled.</summary>
    public bool Release(TObject obj)
    {
        lock (Locker)
        {
            Disabler?.Invoke(obj);
            if (IsEnabled && ObjectsAmount < MaxSize)
            {
                Objects[ObjectsAmount++] = obj;
                return true;
            }

            Destoyer?.Invoke(obj);
            return false;
        }
    }

    /// <summary>Disables and destroys every idle object; the pool stays usable.</summary>
    public void Reset()
    {
        lock (Locker)
        {
            while (ObjectsAmount > 0)
            {
                var obj = TakeNewest();
                Disabler?.Invoke(obj);
                Destoyer?.Invoke(obj);
            }
        }
    }

    protected TObject TakeNewest()
    {
        var obj = Objects[--ObjectsAmount];
        Objects[ObjectsAmount] = default!;
        return obj;
    }
}

/// <summary>An object pool whose factory takes a parameter.</summary>
public class ObjectPool<TObject, TParam>(int maxSize) : ObjectPool<TObject>(maxSize)
{
    public delegate TObject CreateDelegateWithParam(TParam param);

    public CreateDelegateWithParam? ConstructorWithParam { private get; set; }

    /// <summary>Returns the most recently released object without calling the enabler, or creates one from the parameter.</summary>
    public TObject Acquire(TParam param)
    {
        lock (Locker)
        {
            if (ObjectsAmount > 0)
                return TakeNewest();

            var make = ConstructorWithParam
                ?? throw new InvalidOperationException($"A pool of {typeof(TObject)} needs a ConstructorWithParam.");
            return make(param);
        }
    }
}
