/*
 * Gives server events a parameter body that starts with an optional error code, followed by the
 * parameters that the derived class declares.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Network.GameServer;

/// <summary>Base class of server events. Parameters are declared as in <see cref="NetworkRequest{T}"/>.</summary>
/// <typeparam name="T">The event class itself.</typeparam>
public abstract class NetworkEvent<T> : NetworkMessage, INetworkEvent
    where T : NetworkEvent<T>
{
    private readonly ByteParam _errorCode = new(isOptional: true);

    protected NetworkEvent(byte operationCode)
        : base(operationCode)
    {
        // Must precede AddTo, since the order of adding sets the order in the body.
        AddParam(_errorCode);
        DeclaredParams.AddTo(Body, this, typeof(NetworkEvent<T>));
    }

    public override NetworkOperationType Type => NetworkOperationType.Event;

    /// <summary>
    /// An unset code reads as 0, which equals NoError.
    /// </summary>
    public bool HasError => _errorCode.ValueOrDefault != GameServer.ErrorCode.NoError;

    public byte ErrorCode
    {
        get => _errorCode.Value;
        set => _errorCode.Value = value;
    }

    public void RemoveParam(BaseParam p) => Body.Remove(p);
}
