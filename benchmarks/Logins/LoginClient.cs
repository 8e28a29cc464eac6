/*
 * Logs one returning player in and keeps trying until the server accepts. After Start, the owner
 * calls Update again and again with the current Stopwatch timestamp; it polls the connection and
 * sends a request when one is due. The answer arrives in OnResponse, which either records the
 * login time or schedules the next attempt.
 */
using Grimtread.Bench.ServerLoad;
using Grimtread.Model.Messages;
using Vek.Network.GameServer;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Grimtread.Bench.Logins;

/// <summary>A returning player who logs in, and tries again shortly after each refusal.</summary>
internal sealed class LoginClient
{
    /// <summary>
    /// A quarter of a second in Stopwatch ticks.
    /// </summary>
    private static readonly long RetryDelay = Stopwatch.Frequency / 4;

    private readonly LoadClient _connection;
    private readonly int _userId;
    /// <summary>
    /// The largest value means that no attempt is planned: before Start, while an answer is awaited
    /// and after success.
    /// </summary>
    private long _nextAttempt = long.MaxValue;
    private long _askedAt;

    public LoginClient(int port, int userId)
    {
        _userId = userId;
        _connection = new LoadClient(port, userId) { OnResponse = OnResponse };
    }

    public bool IsConnected => _connection.IsLoggedIn;

    /// <summary>The duration of the successful login request; null until then.</summary>
    public TimeSpan? LoginTime { get; private set; }

    public int QueuedAnswers { get; private set; }

    public int Refusals { get; private set; }

    public void Start() => _nextAttempt = 0;

    public void Update(long now)
    {
        // Polled even when no attempt is due, since answers have to be taken in between attempts.
        _connection.Poll(now);
        if (now < _nextAttempt)
            return;

        (_askedAt, _nextAttempt) = (now, long.MaxValue);
        var login = new AuthorizationRequest
        {
            DeviceId = { Value = ReturningPlayers.DeviceOf(_userId) },
            Platform = { Value = 0 },
            SessionId = { Value = 1 },
            SkipRejoin = { Value = false },
            TestId = { Value = 0 },
            CategoryId = { Value = 0 },
            CategoryIndex = { Value = 0 },
        };
        _connection.Request(login, now);
    }

    private void OnResponse(INetworkResponse response)
    {
        if (response is not AuthorizationResponse answer)
            return;
        if (answer.IsAuthorized.Value)
        {
            // Counts from the latest request, so earlier refusals and the waits after them aren't
            // included.
            LoginTime = Stopwatch.GetElapsedTime(_askedAt);
            return;
        }

        if (answer.Queued.Value)
            QueuedAnswers++;
        else
            Refusals++;
        // Waits 125 to 375 ms at random, so that clients refused together don't all come back
        // together.
        _nextAttempt = Stopwatch.GetTimestamp() + System.Random.Shared.NextInt64(RetryDelay / 2, RetryDelay * 3 / 2);
    }
}
