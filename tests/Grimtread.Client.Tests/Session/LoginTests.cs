using Grimtread.Client.Session.Connection;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tests.Lobby;
using Grimtread.Model.Messages;

namespace Grimtread.Client.Tests.Session;

public sealed class LoginTests : IDisposable
{
    private readonly TestLobby _lobby = new();
    private readonly AuthorizationTask _login = new();
    private bool? _isLoggedIn;

    public LoginTests()
    {
        _lobby.Requests.Clear();
        _login.Launch(_ => _isLoggedIn = true, _ => _isLoggedIn = false);
        _lobby.Client.Step();
    }

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void A_queued_player_asks_again_after_six_seconds_and_gets_in()
    {
        Respond(isAuthorized: false, isQueued: true);
        _lobby.Client.StepSeconds(5.5f);
        Assert.Empty(_lobby.Requests);

        _lobby.Client.StepSeconds(1);
        Respond(isAuthorized: true, isQueued: true);
        Assert.Equal((true, 42), (_isLoggedIn, LocalProfile.Instance.User.LocalUserId));
    }

    [Fact]
    public void A_login_that_is_stopped_in_the_queue_does_not_ask_again()
    {
        Respond(isAuthorized: false, isQueued: true);
        _login.Stop();
        _lobby.Client.StepSeconds(7);

        Assert.False(_isLoggedIn);
        Assert.Empty(_lobby.Requests);
    }

    [Fact]
    public void A_silent_server_fails_the_login_after_five_seconds()
    {
        _lobby.Client.StepSeconds(4.5f);
        Assert.Null(_isLoggedIn);

        _lobby.Client.StepSeconds(1);
        Assert.False(_isLoggedIn);
    }

    private void Respond(bool isAuthorized, bool isQueued) => _lobby.Respond<AuthorizationResponse>(response =>
        (response.IsAuthorized.Value, response.Queued.Value, response.UserId.Value) = (isAuthorized, isQueued, 42));
}
