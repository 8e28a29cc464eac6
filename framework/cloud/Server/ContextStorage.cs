using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>The running contexts of one server.</summary>
public sealed class ContextStorage
{
    private readonly Lock _sync = new();
    private readonly List<BaseContext> _activeContexts = []; // in the order in which they were started
    private readonly IContextInitializer _contextInitializer;

    /// <summary>Returns when the initializer has started the server's first contexts.</summary>
    public ContextStorage(IContextInitializer contextInitializer)
    {
        _contextInitializer = contextInitializer;
        try
        {
            contextInitializer.InitializeContextStorage(this);
        }
        catch
        {
            Terminate(TimeSpan.Zero);
            throw;
        }
    }

    public int TotalOnline => GetContextList().Sum(context => context.PeersAmount);

    public int TotalBotsOnline => GetContextList().Sum(context => context.BotsAmount);

    public void OnContextInit(BaseContext context) => _contextInitializer.InitializeContext(context);

    public void OnContextStarted(BaseContext context)
    {
        lock (_sync)
        {
            if (!_activeContexts.Contains(context))
                _activeContexts.Add(context);
        }
    }

    public void OnContextStoped(BaseContext context)
    {
        lock (_sync)
            _activeContexts.Remove(context);
    }

    /// <summary>A copy of the list.</summary>
    public List<BaseContext> GetContextList()
    {
        lock (_sync)
            return [.. _activeContexts];
    }

    /// <summary>The contexts of a kind, in the order in which they were started.</summary>
    public List<T> GetContextList<T>()
        where T : class, IContext
    {
        lock (_sync)
            return [.. _activeContexts.OfType<T>()];
    }

    /// <summary>Any context of the kind, or none when there is none.</summary>
    public T? GetAnyContext<T>()
        where T : class, IContext
    {
        var contexts = GetContextList<T>();
        if (contexts.Count > 0)
            return contexts[Random.Instance.Range(0, contexts.Count)];

        Log.Info("No any instance of context type = " + typeof(T).FullName);
        return null;
    }

    /// <summary>Who is where at this moment.</summary>
    public OnlineModel GetOnlineModel() => OnlineModel.Count(GetContextList());

    /// <summary>Ends every context, the latest first, and waits until they have done what was left to do.</summary>
    public void Terminate(TimeSpan timeout)
    {
        var start = Clock.Elapsed;
        var ended = new HashSet<BaseContext>();
        while (GetContextList().FindAll(ended.Add) is { Count: > 0 } ending) // the last work of one may have been to open another
        {
            ending.Reverse();
            foreach (var context in ending)
                context.Terminate();

            foreach (var context in ending)
            {
                var rest = timeout - (Clock.Elapsed - start);
                if (!context.WaitForEnd(rest > TimeSpan.Zero ? rest : TimeSpan.Zero) && timeout > TimeSpan.Zero)
                    Log.Error("context storage :: a context still works: " + context.GetType().FullName);
            }
        }
    }
}

/// <param name="Total">All peers.</param>
/// <param name="Context">The peers in all contexts of a class, by its name.</param>
public sealed record OnlineModel(int Total, IReadOnlyDictionary<string, int> Context)
{
    public static OnlineModel Count(IEnumerable<BaseContext> contexts)
    {
        var byClass = new Dictionary<string, int>();
        foreach (var context in contexts)
            byClass[context.GetType().Name] = byClass.GetValueOrDefault(context.GetType().Name) + context.PeersAmount;

        return new OnlineModel(byClass.Values.Sum(), byClass);
    }
}
