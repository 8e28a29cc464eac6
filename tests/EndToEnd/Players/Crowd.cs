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
/// The players of a test, as many as it wants, on the client's own network code. They live on the test's thread, in real time: while it
/// waits for one of them, all go on.
/// </summary>
internal sealed class Crowd : IDisposable
{
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(60); // a busy machine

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

    /// <summary>Players beside a real client, whose scheduler they share. They leave when that client ends.</summary>
    /// <param name="clientFrame">Runs one frame of the client.</param>
    public Crowd(string masterServer, Action clientFrame) => (_masterServer, _clientFrame) = (masterServer, clientFrame);

    public Player Add(string name)
    {
        var player = new Player(this, _masterServer, name);
        _players.Add(player);
        return player;
    }

    /// <param name="what">Tells the reader of a failed test what has not happened.</param>
    public void WaitUntil(Func<bool> isSo, string what)
    {
        var waited = Stopwatch.StartNew();
        while (!isSo())
        {
            Assert.True(waited.Elapsed < WaitTimeout, "It has not happened: " + what);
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
