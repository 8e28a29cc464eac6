using System.Diagnostics;
using LiteNetLib;
using LiteNetLib.Layers;
using Vek.Network;
using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;
using static Vek.Network.LetsEncryptOperation;

namespace Vek.Testing;

/// <summary>A lightweight client with its own socket, driven on the test's thread, so that one test can run hundreds of them.</summary>
public sealed class ScriptedClient : ITransportListener, IDisposable
{
    private readonly NetManager _socket;
    private readonly OperationBatch _batch;
    private readonly Stopwatch _sinceUpdate = Stopwatch.StartNew();
    private IEncryptor? _encryptor;
    private NetPeer? _server;
    private byte _lastIdentifier;

    /// <param name="port">The server's port.</param>
    /// <param name="layer">Sees and changes the client's packets.</param>
    /// <param name="localPort">The client's own port, or 0 for a free one.</param>
    public ScriptedClient(int port, PacketLayerBase? layer = null, int localPort = 0)
    {
        _socket = ReliableUdp.CreateManager(this, layer);
        _socket.MaxConnectAttempts = 30; // a test can lose four requests in a row
        _socket.StartInManualMode(localPort);
        _batch = new OperationBatch(Send);
        _server = _socket.Connect("127.0.0.1", port, string.Empty);
    }

    public int LocalPort => _socket.LocalPort;

    public bool IsConnected { get; private set; }

    /// <summary>The code with which the server ended the connection, or null.</summary>
    public int? DisconnectCode { get; private set; }

    public List<INetworkOperation> Received { get; } = [];

    /// <summary>Returns a client that has connected and completed the handshake.</summary>
    public static ScriptedClient Enter(int port)
    {
        var client = new ScriptedClient(port);
        client.Send(new HandShakeOperation());
        client.WaitFor<HandShakeOperation>();
        return client;
    }

    public static ScriptedClient[] Connect(int port, int count)
    {
        var clients = Enumerable.Range(0, count).Select(_ => new ScriptedClient(port)).ToArray();
        WaitUntil(clients, client => client.IsConnected);
        return clients;
    }

    /// <summary>Polls all clients until the condition holds for each.</summary>
    public static void WaitUntil(IReadOnlyCollection<ScriptedClient> clients, Func<ScriptedClient, bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (clients.Count(client => !client.PollAndTest(condition)) > 0)
        {
            Assert.True(waited.Elapsed < SlowMachine.Timeout, "It has not happened");
            Thread.Sleep(1);
        }
    }

    /// <summary>Sends and receives what is due.</summary>
    public void Poll()
    {
        _socket.PollEvents();
        _socket.ManualUpdate((float)_sinceUpdate.Elapsed.TotalMilliseconds);
        _sinceUpdate.Restart();
    }

    /// <summary>Sends the operations once the connection is open. Sends nothing after it has ended.</summary>
    public void Send(params INetworkOperation[] operations)
    {
        WaitUntil(() => IsConnected || DisconnectCode != null);
        foreach (var operation in operations)
            _batch.Send(operation);

        Poll();
    }

    public void SendBytes(byte[] data)
    {
        WaitUntil(() => IsConnected);
        Send(data, isReliable: true, isOrdered: true);
    }

    /// <summary>Removes and returns the next received operation of the given type, waiting for it if necessary.</summary>
    public T WaitFor<T>(Func<T, bool>? match = null)
        where T : INetworkOperation
    {
        T? found = default;
        WaitUntil(() => (found = Received.OfType<T>().FirstOrDefault(operation => match?.Invoke(operation) ?? true)) != null);
        Received.Remove(found!);
        return found!;
    }

    /// <summary>Sends the request and returns the server's response.</summary>
    public T Ask<T>(INetworkRequest request)
        where T : INetworkResponse
    {
        request.TemporaryIdentifier = ++_lastIdentifier;
        Send(request);
        return WaitFor<T>(response => response.TemporaryIdentifier == request.TemporaryIdentifier);
    }

    /// <param name="beforeLastStep">Runs while the server waits for the last unencrypted message.</param>
    public void Encrypt(Action? beforeLastStep = null)
    {
        var protocol = new DiffieHellmanProtocol(DiffieHellmanProtocol.EndpointSide.Client);
        Send(new LetsEncryptOperation(EncryptionStep.PublicPart, protocol.GenerateSelfPublicPart()));
        protocol.SetForeignPublicPart(WaitFor<LetsEncryptOperation>().Value);
        Send(new LetsEncryptOperation(EncryptionStep.SecretPart, protocol.GenerateSelfSecterPart()));
        protocol.SetForeignSecretPart(WaitFor<LetsEncryptOperation>().Value);
        beforeLastStep?.Invoke();
        Send(new LetsEncryptOperation(EncryptionStep.HandShake, 7));
        _encryptor = new AES(protocol.GetAESKey());
        _batch.Encryptor = _encryptor;
        Assert.Equal((EncryptionStep.HandShake, 7), (WaitFor<LetsEncryptOperation>() is var last ? last.Step : 0, last.Value));
    }

    public void WaitUntil(Func<bool> condition) => WaitUntil([this], _ => condition());

    /// <summary>Drops the connection without notifying the server, as when a cable is cut.</summary>
    public void Vanish() => _socket.Stop(sendDisconnectMessages: false);

    public void Dispose() => _socket.Stop();

    void INetEventListener.OnPeerConnected(NetPeer peer)
    {
        _server = peer;
        IsConnected = true;
    }

    void INetEventListener.OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo)
    {
        IsConnected = false;
        DisconnectCode = ReliableUdp.DisconnectCodeOf(disconnectInfo);
    }

    void INetEventListener.OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channelNumber, DeliveryMethod deliveryMethod)
    {
        var data = reader.GetRemainingBytes();
        var frames = DataReader.GetBinaryReader(_encryptor?.Decrypt(data) ?? data);
        while (!frames.IsEndOfData && NetworkOperationFactory.Deserialize(frames) is { } operation)
            Received.Add(operation);
    }

    void INetEventListener.OnConnectionRequest(ConnectionRequest request) => request.RejectForce();

    private bool PollAndTest(Func<ScriptedClient, bool> condition)
    {
        Poll();
        return condition(this);
    }

    private void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered) => ReliableUdp.Send(_server!, data, isReliable, isOrdered);
}
