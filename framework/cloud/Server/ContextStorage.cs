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

    /// <summary>Creates the storage and runs the initializer, which starts the server's first contexts.</summary>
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

    /// <summary>Returns a snapshot of the running contexts.</summary>
    public List<BaseContext> GetContextList()
    {
        lock (_sync)
            return [.. _activeContexts];
    }

    /// <summary>Returns the contexts of a type, in start order.</summary>
    public List<T> GetContextList<T>()
        where T : class, IContext
    {
        lock (_sync)
            return [.. _activeContexts.OfType<T>()];
    }

    /// <summary>Returns a random context of a type, or null if there is none.</summary>
    public T? GetAnyContext<T>()
        where T : class, IContext
    {
        var contexts = GetContextList<T>();
        if (contexts.Count > 0)
            return contexts[Random.Instance.Range(0, contexts.Count)];

        Log.Info("No any instance of context type = " + typeof(T).FullName);
        return null;
    }

    /// <summary>Returns the current peer counts by context type.</summary>
    public OnlineModel GetOnlineModel() => OnlineModel.Count(GetContextList());

    /// <summary>Terminates all contexts in reverse start order and waits for their remaining work.</summary>
    public void Terminate(TimeSpan timeout)
    {
        var start = Clock.Elapsed;
        var ended = new HashSet<BaseContext>();
        while (GetContextList().FindAll(ended.Add) is { Count: > 0 } ending) // a context's final work may start another
        {
            ending.Reverse();
            foreach (var context in ending)
                context.Terminate();

            foreach (var context in ending)
            {
                var rest = timeout - (Clock.Elapsed - start);
                if (!context.WaitForEnd(rest > TimeSpan.Zero ? rest : TimeSpan.Zero) && timeout > TimeSpan.Zero)
                    Log.Error("context storage :: timed out waiting for context " + context.GetType().FullName);
            }
        }
    }
}

/// <param name="Total">The total number of peers.</param>
/// <param name="Context">Peer counts by context class name.</param>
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
