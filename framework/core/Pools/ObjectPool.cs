namespace Vek.Core.Pools;

/// <summary>
/// Keeps up to a fixed number of idle objects and hands the newest one out first. The steps run under the pool's lock, so a step
/// must not use the same pool. An object is handed back once: the pool does not notice a second time.
/// </summary>
public class ObjectPool<TObject>(int maxSize)
{
    /// <summary>A disabled pool keeps nothing: it makes every object anew and destroys what comes back.</summary>
    public bool IsEnabled { get; set; } = true;

    public int MaxSize { get; } = maxSize;

    /// <summary>How many objects are idle.</summary>
    public int ObjectsAmount { get; protected set; }

    /// <summary>Makes an object. It is handed out as made, without passing the enabling step.</summary>
    public Func<TObject>? Constructor { private get; set; }

    /// <summary>Readies an idle object that is handed out again.</summary>
    public Action<TObject>? Enabler { private get; set; }

    /// <summary>Called for every object that is handed back, kept or not.</summary>
    public Action<TObject>? Disabler { private get; set; }

    /// <summary>Ends an object that the pool does not keep.</summary>
    public Action<TObject>? Destoyer { private get; set; }

    /// <summary>The idle objects, oldest first, in the first <see cref="ObjectsAmount"/> places.</summary>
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

    /// <summary>Hands an object back. False when the pool had no room for it and destroyed it.</summary>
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

/// <summary>A pool whose objects are made from a parameter.</summary>
public class ObjectPool<TObject, TParam>(int maxSize) : ObjectPool<TObject>(maxSize)
{
    public delegate TObject CreateDelegateWithParam(TParam param);

    public CreateDelegateWithParam? ConstructorWithParam { private get; set; }

    /// <summary>The newest idle object just as it was handed back, or a new one made from the parameter.</summary>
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
