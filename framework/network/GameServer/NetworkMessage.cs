using System.Runtime.CompilerServices;
using Vek.Core.Logging;
using Vek.Core.Pools;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.GameServer;

/// <summary>
/// Base class of requests, responses and events: a parameter body, delivery flags and a reference count. To keep a message beyond the call
/// that passed it, retain it and later release it once. The last release returns it to the <see cref="NetworkPool"/>.
/// </summary>
public abstract class NetworkMessage : INetworkOperation
{
    private readonly PoolCounter _poolCounter;
    private readonly ParamsCollection _params = new();
    private PoolWatch? _watch;

    private protected NetworkMessage(byte operationCode)
    {
        OperationCode = operationCode;
        _poolCounter = new PoolCounter(OnReleased);
        _params.OwnerData = GetType().Name;
    }

    public abstract NetworkOperationType Type { get; }

    public byte OperationCode { get; }

    public short OperationCounter { get; set; }

    public bool IsReliable { get; set; } = true;

    public bool IsOrdered { get; set; } = true;

    public bool IsDeferred { get; set; }

    public virtual bool IsPoolable => true;

    public bool IsPoolElement
    {
        get => _watch is { IsActive: true };
        set
        {
            if (value)
                _watch ??= new PoolWatch(this);

            if (_watch != null)
                _watch.IsActive = value;
        }
    }

    private protected ParamsCollection Body => _params;

    /// <summary>Appends a parameter to the body. Not for readonly fields of the message class, which are added automatically.</summary>
    public void AddParam(BaseParam p) => _params.Add(p);

    public virtual void Serialize(IWriter writer) => _params.Write(writer);

    public virtual void Deserialize(IReader reader) => _params.Read(reader);

    /// <summary>Unsets all parameters for reuse. Does nothing when pooling is disabled.</summary>
    public virtual void Cleanup()
    {
        if (NetworkPool.IsEnabled)
            _params.Cleanup();
    }

    public virtual void Retain() => _poolCounter.Retain();

    public virtual void Release() => _poolCounter.Release();

    /// <summary>Called after the last release, on the releasing thread.</summary>
    protected virtual void OnReleased() => NetworkPool.PutBackOperation(this);

    private protected virtual string DescribeLoss() =>
        $"Didn't returned to pool {GetType()} {RuntimeHelpers.GetHashCode(this)} {_poolCounter.Counter}";

    /// <summary>
    /// Logs a pooled message that was garbage collected without being released. A separate object, because a finalizer on every message
    /// would slow down the servers, which don't pool.
    /// </summary>
    private sealed class PoolWatch(NetworkMessage message)
    {
        public bool IsActive;

        ~PoolWatch()
        {
            if (IsActive)
                Log.Error(message.DescribeLoss());
        }
    }
}
