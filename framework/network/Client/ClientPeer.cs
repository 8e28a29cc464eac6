using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Client;

/// <summary>
/// Client peer over a socket. Frames, batches and, once a key is set, encrypts outgoing operations, and decodes incoming ones.
/// </summary>
public sealed class ClientPeer : BaseClientPeer
{
    private readonly BaseSocket _networkPeer;
    private readonly OperationBatch _batch;
    private IEncryptor? _encryptor;
    private bool _isDisposed;

    public ClientPeer(IConnectionConfig config)
    {
        Log.Info($"client peer :: created, protocol = {config.Protocol}, host = {config.Host}, port = {config.Port}");
        _networkPeer = config.Protocol switch
        {
            ConnectionProtocol.Udp => new UdpSocket(config),
            ConnectionProtocol.Tcp => new TcpSocket(config),
            _ => throw new ArgumentOutOfRangeException(nameof(config), config.Protocol, "Expected Udp or Tcp"),
        };
        _networkPeer.OnDataReceivedBinary = OnDataReceived;
        _batch = new OperationBatch(_networkPeer.Send);
    }

    /// <summary>Raised with the size in bytes of every datagram that any client peer receives, for traffic monitoring.</summary>
    public static event Action<long>? OnTraffic;

    /// <summary>Round-trip time in milliseconds, or 0 if the transport doesn't measure it.</summary>
    public long Rtt => _networkPeer is UdpSocket socket ? socket.Rtt : 0;

    public override Action<NetworkStatus, int>? OnReceiveNetworkStatusCode
    {
        get => _networkPeer.OnStatusCodeReceived;
        set => _networkPeer.OnStatusCodeReceived = value;
    }

    public override bool Connect() => _networkPeer.Connect();

    public override void Disconnect(int code) => _networkPeer.Disconnect(code);

    public override void Dispose()
    {
        if (_networkPeer.State != SocketState.Disconnected)
            Log.Error("client peer :: was disposed before disconnected");

        _isDisposed = true;
    }

    public override void SetEncryption(string key)
    {
        _encryptor = new AES(key);
        _batch.Encryptor = _encryptor;
    }

    protected override bool Pass(INetworkOperation op)
    {
        op.Retain();
        try
        {
            return _batch.Send(op);
        }
        finally
        {
            op.Release();
        }
    }

    private void OnDataReceived(byte[] data)
    {
        OnTraffic?.Invoke(data.Length);
        CountReceived();
        var reader = DataReader.GetBinaryReader(_encryptor?.Decrypt(data) ?? data);

        // If a listener closes the connection, the rest of the datagram is discarded.
        while (!_isDisposed && !reader.IsEndOfData && NetworkOperationFactory.Deserialize(reader) is { } operation)
            Deliver(operation);
    }
}
