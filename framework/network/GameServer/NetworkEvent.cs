using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.GameServer;

/// <summary>Base of every event; declared like a <see cref="NetworkRequest{T}"/>.</summary>
/// <typeparam name="T">The event class itself.</typeparam>
public abstract class NetworkEvent<T> : NetworkMessage, INetworkEvent
    where T : NetworkEvent<T>
{
    private readonly ByteParam _errorCode = new(isOptional: true);

    protected NetworkEvent(byte operationCode)
        : base(operationCode)
    {
        AddParam(_errorCode);
        DeclaredParams.AddTo(Body, this, typeof(NetworkEvent<T>));
    }

    public override NetworkOperationType Type => NetworkOperationType.Event;

    public bool HasError => _errorCode.ValueOrDefault != GameServer.ErrorCode.NoError;

    public byte ErrorCode
    {
        get => _errorCode.Value;
        set => _errorCode.Value = value;
    }

    public void RemoveParam(BaseParam p) => Body.Remove(p);

    /// <summary>A body that cannot be read is reported here; the frame around it then shows that the event is not whole.</summary>
    public override void Deserialize(IReader reader)
    {
        try
        {
            base.Deserialize(reader);
        }
        catch (Exception ex)
        {
            // The datagram holds passports and sessions, and a client's log travels by mail: only developers see it whole.
            var data = NetworkConfig.IsDataDumpEnabled ? reader.ToString() : $"{reader.Position + reader.Remaining} bytes";
            Log.Error($"Deserialize exception {ex.Message} \n Event = {OperationCode} \n data = {data}");
        }
    }
}
