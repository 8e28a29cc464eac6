using System.Diagnostics;
using LiteNetLib;
using Vek.Cloud.Messages;
using Vek.Network;
using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;
using static Vek.Network.LetsEncryptOperation;

namespace Grimtread.Bench.ServerLoad;

/// <summary>A load-test client that connects, handshakes, exchanges keys, logs in and then sends time sync requests repeatedly.</summary>
internal sealed class LoadClient : ILiteNetEventListener
{
    private const int PollPeriod = 33;
    private const int RequestPeriod = 100;

    private readonly LiteNetManager _socket;
    private readonly OperationBatch _batch;
    private readonly DiffieHellmanProtocol _keys = new(DiffieHellmanProtocol.EndpointSide.Client);
    private readonly Dictionary<byte, long> _asked = [];
    private readonly int _userId;
    private IEncryptor? _encryptor;
    private LiteNetPeer? _server;
    private long _lastUpdate = Stopwatch.GetTimestamp();
    private long _nextPoll;
    private long _nextRequest;
    private byte _lastIdentifier;

    public LoadClient(int port, int userId)
    {
        _userId = userId;
        _nextPoll = _lastUpdate + Ticks(userId % PollPeriod); // staggers the clients' polls
        _socket = ReliableUdp.CreateManager(this);
        _socket.StartInManualMode(0);
        _batch = new OperationBatch(Send);
        _server = _socket.Connect("127.0.0.1", port, string.Empty);
    }

    /// <summary>Whether the client has logged in.</summary>
    public bool IsIn { get; private set; }

    public bool IsMeasured { get; set; }

    public List<TimeSpan> Times { get; } = [];

    public int Unanswered => _asked.Count;

    /// <summary>Receives the responses to <see cref="Request"/>.</summary>
    public Action<INetworkResponse>? OnResponse { get; set; }

    /// <summary>Polls and flushes the socket when due, without sending a time sync request.</summary>
    public void Poll(long now)
    {
        if (now < _nextPoll)
            return;

        _nextPoll = Math.Max(_nextPoll + Ticks(PollPeriod), now);
        _socket.PollEvents();
        Flush(now);
    }

    public void Request(INetworkRequest request, long now)
    {
        request.TemporaryIdentifier = ++_lastIdentifier;
        _batch.Send(request);
        Flush(now); // send immediately
    }

    public void Update(long now)
    {
        Poll(now);
        if (!IsIn || now < _nextRequest)
            return;

        _nextRequest = Math.Max(_nextRequest + Ticks(RequestPeriod), now);
        Request(new TimeSyncRequest(), now);
        if (IsMeasured)
            _asked[_lastIdentifier] = now;
    }

    void ILiteNetEventListener.OnPeerConnected(LiteNetPeer peer)
    {
        _server = peer;
        _batch.Send(new HandShakeOperation());
    }

    void ILiteNetEventListener.OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo) =>
        Console.Error.WriteLine("A client was disconnected: " + ReliableUdp.DisconnectCodeOf(disconnectInfo));

    void ILiteNetEventListener.OnConnectionRequest(LiteConnectionRequest request) => request.RejectForce();

    void ILiteNetEventListener.OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
    {
        var data = reader.GetRemainingBytes();
        var frames = DataReader.GetBinaryReader(_encryptor?.Decrypt(data) ?? data);
        while (!frames.IsEndOfData && NetworkOperationFactory.Deserialize(frames) is { } operation)
            Receive(operation);
    }

    private static long Ticks(int milliseconds) => milliseconds * Stopwatch.Frequency / 1000;

    private void Receive(INetworkOperation operation)
    {
        switch (operation)
        {
            case TimeSyncResponse response when _asked.Remove(response.TemporaryIdentifier, out var asked):
                Times.Add(Stopwatch.GetElapsedTime(asked));
                break;
            case INetworkResponse response:
                OnResponse?.Invoke(response);
                break;
            case HandShakeOperation:
                _batch.Send(new LetsEncryptOperation(EncryptionStep.PublicPart, _keys.GenerateSelfPublicPart()));
                break;
            case LetsEncryptOperation step:
                Encrypt(step);
                break;
            case AuthEvent:
                IsIn = true;
                break;
        }
    }

    private void Encrypt(LetsEncryptOperation step)
    {
        switch (step.Step)
        {
            case EncryptionStep.PublicPart:
                _keys.SetForeignPublicPart(step.Value);
                _batch.Send(new LetsEncryptOperation(EncryptionStep.SecretPart, _keys.GenerateSelfSecterPart()));
                break;
            case EncryptionStep.SecretPart:
                _keys.SetForeignSecretPart(step.Value);
                _batch.Send(new LetsEncryptOperation(EncryptionStep.HandShake, 0));
                _encryptor = new AES(_keys.GetAESKey());
                _batch.Encryptor = _encryptor;
                break;
            case EncryptionStep.HandShake:
                var login = new AuthRequest { TemporaryIdentifier = ++_lastIdentifier };
                login.UserId.Value = _userId;
                login.SessionId.Value = 1;
                login.UserName.Value = "player " + _userId;
                _batch.Send(login);
                break;
        }
    }

    private void Flush(long now)
    {
        _socket.ManualUpdate((float)Stopwatch.GetElapsedTime(_lastUpdate, now).TotalMilliseconds);
        _lastUpdate = now;
    }

    private void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered) => ReliableUdp.Send(_server!, data, isReliable, isOrdered);
}
