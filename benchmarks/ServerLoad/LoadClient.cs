/*
 * Plays one player against the server, driven by repeated calls to Update with the current
 * timestamp. Receive carries the login forward: the server's handshake prompts the public key
 * part, each key exchange step prompts the next, the last one sends the login, and AuthEvent marks
 * it as done. Only then does Update send time sync requests, whose send times wait in _sentAt
 * until the matching response turns them into entries of Times.
 */
using System.Diagnostics;
using Vek.Cloud.Messages;
using Vek.Network;
using Vek.Network.Encryption;
using Vek.Network.GameServer;
using static Vek.Network.LetsEncryptOperation;

namespace Grimtread.Bench.ServerLoad;

/// <summary>A load-test client that connects, handshakes, exchanges keys, logs in and then sends time sync requests repeatedly.</summary>
internal sealed class LoadClient : BenchClient
{
    private const int PollPeriod = 33;
    private const int RequestPeriod = 100;

    private readonly DiffieHellmanProtocol _keys = new(DiffieHellmanProtocol.EndpointSide.Client);
    /// <summary>
    /// Keyed by the request's one-byte identifier, which wraps from 255 to 0. At ten requests a
    /// second an identifier comes back after about 25 seconds, and an entry still unanswered by
    /// then would be overwritten.
    /// </summary>
    private readonly Dictionary<byte, long> _sentAt = [];
    private readonly int _userId;
    private long _lastUpdate = Stopwatch.GetTimestamp();
    private long _nextPoll;
    private long _nextRequest;
    private byte _lastIdentifier;

    public LoadClient(int port, int userId)
        : base(port)
    {
        _userId = userId;
        // User 40, for example, starts 40 % 33 = 7 ms after its creation.
        _nextPoll = _lastUpdate + Ticks(userId % PollPeriod); // staggers the clients' polls
    }

    /// <summary>Whether the client has logged in.</summary>
    public bool IsLoggedIn { get; private set; }

    public bool IsMeasured { get; set; }

    public List<TimeSpan> Times { get; } = [];

    public int Unanswered => _sentAt.Count;

    /// <summary>Receives the responses to <see cref="Request"/>.</summary>
    public Action<INetworkResponse>? OnResponse { get; set; }

    /// <summary>Polls and flushes the socket when due, without sending a time sync request.</summary>
    public void Poll(long now)
    {
        if (now < _nextPoll)
            return;

        // Keeps a steady rhythm but doesn't catch up: a poll due at 100 ms and made at 150 sets
        // the next to 150, not 133, so missed polls are dropped.
        _nextPoll = Math.Max(_nextPoll + Ticks(PollPeriod), now);
        Socket.PollEvents();
        Flush(now);
    }

    public void Request(INetworkRequest request, long now)
    {
        request.TemporaryIdentifier = ++_lastIdentifier;
        Batch.Send(request);
        Flush(now); // send immediately
    }

    public void Update(long now)
    {
        Poll(now);
        if (!IsLoggedIn || now < _nextRequest)
            return;

        _nextRequest = Math.Max(_nextRequest + Ticks(RequestPeriod), now);
        Request(new TimeSyncRequest(), now);
        // Request has just assigned _lastIdentifier, so this is the identifier of the request sent
        // above.
        if (IsMeasured)
            _sentAt[_lastIdentifier] = now;
    }

    protected override void Receive(INetworkOperation operation)
    {
        switch (operation)
        {
            // Matches only measured requests. Responses to others, such as those sent during
            // warm-up, fall through to the next case. The time includes waiting for the poll that
            // delivers the response.
            case TimeSyncResponse response when _sentAt.Remove(response.TemporaryIdentifier, out var sentAt):
                Times.Add(Stopwatch.GetElapsedTime(sentAt));
                break;
            case INetworkResponse response:
                OnResponse?.Invoke(response);
                break;
            case HandShakeOperation:
                Batch.Send(new LetsEncryptOperation(EncryptionStep.PublicPart, _keys.GenerateSelfPublicPart()));
                break;
            case LetsEncryptOperation step:
                Encrypt(step);
                break;
            case AuthEvent:
                IsLoggedIn = true;
                break;
        }
    }

    /// <summary>
    /// Multiplies before dividing to keep precision in integer arithmetic: at 10,000,000 ticks a
    /// second, 33 ms are 330,000 ticks.
    /// </summary>
    private static long Ticks(int milliseconds) => milliseconds * Stopwatch.Frequency / 1000;

    private void Encrypt(LetsEncryptOperation step)
    {
        switch (step.Step)
        {
            case EncryptionStep.PublicPart:
                _keys.SetForeignPublicPart(step.Value);
                Batch.Send(new LetsEncryptOperation(EncryptionStep.SecretPart, _keys.GenerateSelfSecterPart()));
                break;
            case EncryptionStep.SecretPart:
                _keys.SetForeignSecretPart(step.Value);
                Batch.Send(new LetsEncryptOperation(EncryptionStep.HandShake, 0));
                // The key can only be derived once both foreign parts are set. The encryptor is
                // installed after the HandShake step has been passed to the batch, and before the
                // login is sent.
                Batch.Encryptor = new AES(_keys.GetAESKey());
                break;
            case EncryptionStep.HandShake:
                var login = new AuthRequest { TemporaryIdentifier = ++_lastIdentifier };
                login.UserId.Value = _userId;
                login.SessionId.Value = 1;
                login.UserName.Value = "player " + _userId;
                Batch.Send(login);
                break;
        }
    }

    private void Flush(long now)
    {
        // Passes the time since the last flush. Poll and Request share _lastUpdate, so no interval
        // is counted twice.
        Socket.ManualUpdate((float)Stopwatch.GetElapsedTime(_lastUpdate, now).TotalMilliseconds);
        _lastUpdate = now;
    }
}
