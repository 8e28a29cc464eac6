using Vek.Core.Pools;
using Vek.Core.Registry;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>
/// Object pool for messages and dynamically created parameters. Only the client enables it; elsewhere objects are allocated normally and
/// returned ones are discarded.
/// </summary>
public static class NetworkPool
{
    private const int IdlePerType = 64;

    // The battle movement request is the only message that is never pooled.
    private const byte NeverPooledRequest = 62;

    static NetworkPool() => ProcessState.OnReset(static () =>
    {
        Reset();
        IsEnabled = false;
    });

    /// <summary>Logs all pool activity. Must be set before the pool is first used.</summary>
    public static bool IsLoggingEnabled { get; set; }

    public static bool IsEnabled { get; set; }

    public static PoolContainer<INetworkOperation> NetworkOperations => Containers.Operations;

    public static PoolContainer<BaseParam> NetworkParams => Containers.Params;

    /// <summary>Returns an empty message. Its last release returns it to the pool.</summary>
    public static T GetOperation<T>()
        where T : class, INetworkOperation, new()
    {
        if (!IsEnabled)
            return new T();

        var operation = NetworkOperations.GetValue<T>();
        if (!operation.IsPoolable)
        {
            operation.Retain();
            operation.Release();
            return new T();
        }

        operation.Cleanup();
        if (IsNeverPooled(operation))
            operation.IsPoolElement = false;

        return operation;
    }

    public static void PutBackOperation(INetworkOperation op)
    {
        if (IsEnabled && !IsNeverPooled(op))
            NetworkOperations.PutBack(op);
    }

    /// <summary>Returns a parameter without cleaning it; its previous user must have done that.</summary>
    public static T GetParam<T>()
        where T : BaseParam, new() => IsEnabled ? NetworkParams.GetValue<T>() : new T();

    /// <summary>Returns a parameter, using a factory to create new ones. The factory must mark its result as a pool element.</summary>
    public static T? GetParam<T>(Func<BaseParam> createDelegate)
        where T : BaseParam => IsEnabled ? NetworkParams.GetValue<T>(createDelegate) : (T?)createDelegate();

    public static void PutBackParam(BaseParam p)
    {
        if (IsEnabled)
            NetworkParams.PutBack(p);
    }

    /// <summary>Discards all idle objects.</summary>
    public static void Reset()
    {
        NetworkOperations.Reset();
        NetworkParams.Reset();
    }

    private static bool IsNeverPooled(INetworkOperation operation) =>
        operation is { Type: NetworkOperationType.Request, OperationCode: NeverPooledRequest };

    // Created lazily, so that IsLoggingEnabled can be set first.
    private static class Containers
    {
        public static readonly PoolContainer<INetworkOperation> Operations = new(IsLoggingEnabled, IdlePerType);
        public static readonly PoolContainer<BaseParam> Params = new(IsLoggingEnabled, IdlePerType);
    }
}
