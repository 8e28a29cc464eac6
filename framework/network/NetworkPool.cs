using Vek.Core.Pools;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>
/// Where messages and their run-time parameters come from and go back to. Only the client switches it on: everywhere else each object
/// is new and what comes back is dropped.
/// </summary>
public static class NetworkPool
{
    private const int IdlePerType = 64;

    // The battle's movement request is the one message that is always new.
    private const byte NeverPooledRequest = 62;

    /// <summary>Has the containers log every object. Read when the pool is first used.</summary>
    public static bool IsLoggingEnabled { get; set; }

    public static bool IsEnabled { get; set; }

    public static PoolContainer<INetworkOperation> NetworkOperations => Containers.Operations;

    public static PoolContainer<BaseParam> NetworkParams => Containers.Params;

    /// <summary>A message without values, ready to fill. It goes back with the release of its last holder.</summary>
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

    /// <summary>A parameter as it was put back: its last holder has cleaned it.</summary>
    public static T GetParam<T>()
        where T : BaseParam, new() => IsEnabled ? NetworkParams.GetValue<T>() : new T();

    /// <summary>
    /// The same for parameters that need more than a plain constructor. What the function makes must be marked as a pool element.
    /// </summary>
    public static T? GetParam<T>(Func<BaseParam> createDelegate)
        where T : BaseParam => IsEnabled ? NetworkParams.GetValue<T>(createDelegate) : (T?)createDelegate();

    public static void PutBackParam(BaseParam p)
    {
        if (IsEnabled)
            NetworkParams.PutBack(p);
    }

    /// <summary>Drops everything idle.</summary>
    public static void Reset()
    {
        NetworkOperations.Reset();
        NetworkParams.Reset();
    }

    private static bool IsNeverPooled(INetworkOperation operation) =>
        operation is { Type: NetworkOperationType.Request, OperationCode: NeverPooledRequest };

    // Made on first use, so that the logging switch can be set before.
    private static class Containers
    {
        public static readonly PoolContainer<INetworkOperation> Operations = new(IsLoggingEnabled, IdlePerType);
        public static readonly PoolContainer<BaseParam> Params = new(IsLoggingEnabled, IdlePerType);
    }
}
