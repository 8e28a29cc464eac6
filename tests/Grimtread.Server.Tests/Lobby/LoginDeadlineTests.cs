/*
 * Checks how long a connected client may go without a login, by moving a fake clock and asking the
 * peer's EntryDeadline whether it has passed. The constructor swaps the global clock first and
 * then attaches the login component to a lobby that only queues its callbacks. A test
 * authenticates peers, sends login requests, lets seconds pass and releases the queued answers
 * with Answer when it wants them. Dispose puts the clock back, since it is shared state.
 */
using Grimtread.Model.Messages;
using Grimtread.Server.Hosting;
using Grimtread.Server.Lobby.Login;
using Grimtread.Server.Players.Saves;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Time;
using Vek.Testing;

namespace Grimtread.Server.Tests.Lobby;

public sealed class LoginDeadlineTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly LogCapture _log = new();
    private readonly HangingLobby _lobby = new();
    private readonly AuthorizationComponent _logins = new(new OpenProfiles());

    public LoginDeadlineTests()
    {
        Clock.Replace(_time);
        ServerBootstrap.RegisterMessages();
        _logins.Init(_lobby);
    }

    public void Dispose()
    {
        // Callbacks that are still queued run before the log capture and the fake clock are taken
        // away.
        _lobby.Answer();
        _log.Dispose();
        Clock.Reset();
    }

    [Fact]
    public void A_client_has_ten_seconds_for_its_login_and_may_wait_longer_for_the_answer()
    {
        var (idler, player) = (Authenticate(), Authenticate());
        Pass(seconds: 9);
        LogIn(player);
        LogIn(player); // is asked to try again, but wins no time
        Pass(seconds: 2);
        // Eleven seconds have gone by: the idler is past its ten, while the player asked after
        // nine and is still unanswered.
        Assert.True(IsLate(idler));
        Assert.False(IsLate(player));

        _lobby.Answer(); // a refusal
        Assert.True(IsLate(player));
        LogIn(player); // too late
        Assert.True(IsLate(player));
    }

    [Fact]
    public void A_client_that_is_asked_to_try_again_later_gets_the_time_for_it()
    {
        // None of these logins is answered, so they use up the simultaneous slots and the next
        // request gets a Queued response.
        for (var i = 0; i < GameServerConfig.Authorization.MaxSimultaneous; i++)
            LogIn(Authenticate());

        var player = Authenticate();
        for (var attempt = 0; attempt < 3; attempt++)
        {
            LogIn(player);
            Assert.True(player.Received.OfType<AuthorizationResponse>().Last().Queued.Value);
            Pass(seconds: 15);
            Assert.False(IsLate(player));
        }

        // Fifteen seconds after an attempt were not too late, twenty are, so three attempts don't
        // add up to a longer grace.
        Pass(seconds: 5);
        Assert.True(IsLate(player));
    }

    private static bool IsLate(TestPeer peer) => peer.EntryDeadline.HasPassed(TimeInfo.LocalTimestamp);

    private TestPeer Authenticate()
    {
        var peer = new TestPeer { Context = _lobby };
        peer.SetActor(new Actor(0, "", 1) { Peer = peer });
        _logins.OnAuthenticated(peer);
        return peer;
    }

    private void LogIn(TestPeer peer) => _logins.OnAuthorizationRequest(
        new AuthorizationRequest
        {
            DeviceId = { Value = "device" },
            Platform = { Value = 0 },
            SessionId = { Value = 1 },
            SkipRejoin = { Value = false },
            TestId = { Value = 0 },
            CategoryId = { Value = 0 },
            CategoryIndex = { Value = 0 },
        },
        peer);

    private void Pass(int seconds) => _time.Advance(TimeSpan.FromSeconds(seconds));

    /// <summary>A lobby to which the backend's answers come when the test says so.</summary>
    private sealed class HangingLobby() : BaseContext(null)
    {
        private readonly Queue<Action> _answers = [];

        public override void Schedule(Action callback) => _answers.Enqueue(callback);

        public void Answer()
        {
            // A callback that a running answer queues is run in the same call.
            while (_answers.TryDequeue(out var answer))
                answer();
        }
    }
}
