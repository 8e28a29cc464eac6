using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Client;

/// <summary>Speaks to a server over a socket: frames, batches and, once there is a key, encrypts what is sent, and the reverse.</summary>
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
            _ => throw new ArgumentOutOfRangeException(nameof(config), config.Protocol, "A socket speaks Udp or Tcp"),
        };
        _networkPeer.OnDataReceivedBinary = OnDataReceived;
        _batch = new OperationBatch(_networkPeer.Send);
    }

    /// <summary>Told the length of every datagram that a client peer receives, for whoever watches the traffic.</summary>
    public static event Action<long>? OnTraffic;

    /// <summary>Milliseconds to the server and back; 0 where the transport does not measure it.</summary>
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

        // A listener may end this connection: then the rest of the datagram is nobody's.
        while (!_isDisposed && !reader.IsEndOfData && NetworkOperationFactory.Deserialize(reader) is { } operation)
            Deliver(operation);
    }
}
