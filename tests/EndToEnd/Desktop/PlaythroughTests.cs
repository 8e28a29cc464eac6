using EndToEnd.Tests.Servers;
using Vek.Testing;
using static EndToEnd.Tests.Desktop.DesktopPlayer;

namespace EndToEnd.Tests.Desktop;

public sealed class PlaythroughTests : IDisposable
{
    // Holding Shift aims at the nearest enemy. The short moves draw out bots that stand behind cover.
    private const string Fight = "mousemove 640 250 keydown shift " +
        "keydown Up click --repeat 2 --delay 300 1 keyup Up keydown Down click --repeat 2 --delay 300 1 keyup Down keyup shift";

    // Button centres in a window of 1280 x 720.
    private static readonly (int, int) Play = (1100, 635);
    private static readonly (int, int) Continue = (640, 650);

    private readonly TemporaryHome _home = new();
    private readonly VirtualScreen _screen = new();

    public PlaythroughTests() => _home.Set("master_server", "public_host", "192.0.2.1"); // as for a host that is on another network today

    public void Dispose()
    {
        _screen.Dispose();
        _home.Dispose();
    }

    [Fact]
    public void A_new_player_plays_with_mouse_and_keys_and_finds_name_and_trophies_after_a_restart()
    {
        try
        {
            PlayFirstSession();
            using var player = new DesktopPlayer(_home, _screen);
            player.WaitFor(LobbyShown);
            Assert.Matches(LobbyShown + ", name = Hook, trophies = [1-9]", player.Game.Output);
            Assert.Equal(0, player.Game.End("TERM"));
            Assert.DoesNotContain(Directory.GetFiles(Path.Combine(_home.Path, "logs")).SelectMany(File.ReadLines), ProgramProcess.IsError);
        }
        catch (Exception exception)
        {
            _home.IsKept = true;
            throw new InvalidOperationException($"Screenshots and logs are kept in {_home.Path}", exception);
        }
    }

    private void PlayFirstSession()
    {
        using var player = new DesktopPlayer(_home, _screen);
        player.EnterLobbyForTheFirstTime();
        player.RepeatUntil("tutorial stage Completed", "sleep 1 key ctrl+a key H o o k Return sleep 1");
        player.ClickUntil(Opened("BattleIOWidget"), Play); // more than once if a busy machine returns to the lobby

        player.RepeatUntil(Opened("BattleIOEndWidget"), Fight);
        player.ClickUntil(Opened("BattleRewardWindow"), Continue);
        player.ClickUntil(Opened("SceneLoadingWindow"), Continue);

        player.WaitFor("loading scene :: clear");
        Assert.Equal(0, player.Game.End("TERM"));
        Assert.Equal(0, player.Game.CountServers());
    }
}
