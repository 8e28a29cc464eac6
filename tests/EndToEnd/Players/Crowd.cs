using System.Diagnostics;
using Grimtread.Server;
using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Network.GameServer;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace EndToEnd.Tests.Players;

/// <summary>
/// A test's scripted players, using the real client networking code. They run in real time on the test's thread: all of them are updated
/// while the test waits for any one.
/// </summary>
internal sealed class Crowd : IDisposable
{
    private readonly ClientTicks _ticks = new();
    private readonly Stopwatch _sinceFrame = Stopwatch.StartNew();
    private readonly List<Player> _players = [];
    private readonly string _masterServer;
    private readonly Action? _clientFrame;

    /// <param name="masterServer">Where clients ask for lobby servers.</param>
    public Crowd(string masterServer)
    {
        _masterServer = masterServer;
        GlobalContext.Instance.Reset();
        TimingManager.RegisterProvider(_ticks);
        GlobalContext.Instance.Add<TimingManager>();
        ServerBootstrap.RegisterMessages();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        NetworkOperationFactory.Init(typeof(GameInfoEvent).Assembly);
    }

    /// <summary>Creates a crowd that shares a real client's scheduler. Its players disconnect when that client quits.</summary>
    /// <param name="clientFrame">Runs one frame of the client.</param>
    public Crowd(string masterServer, Action clientFrame) => (_masterServer, _clientFrame) = (masterServer, clientFrame);

    public Player Add(string name)
    {
        var player = new Player(this, _masterServer, name);
        _players.Add(player);
        return player;
    }

    /// <param name="what">Describes the awaited condition in the timeout message.</param>
    public void WaitUntil(Func<bool> condition, string what)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(waited.Elapsed < SlowMachine.Timeout, "It has not happened: " + what);
            Frame();
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        _ticks.Quit(); // every player leaves
        GlobalContext.Instance.Reset();
    }

    private void Frame()
    {
        _clientFrame?.Invoke();
        _ticks.Frame((int)_sinceFrame.ElapsedMilliseconds);
        _sinceFrame.Restart();
        foreach (var player in _players)
            player.Ping();
    }
}
