/*
 * Seeds a database with returning players, starts the servers on it and connects one client per
 * player before the clock starts, so the login figures leave out connecting. Run drives the
 * clients through RunUntil twice, first until they are connected and then until each has a login
 * time. It then stops the servers and checks the stored results, and throws instead of printing
 * login figures if the count is wrong.
 */
using Grimtread.Bench.Logins;
using Grimtread.Model;
using Grimtread.Server;
using Vek.Cloud.Messages;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Grimtread.Bench;

/// <summary>Measures logins when many players return from their battles at once, on a real lobby server and backend with SQLite.</summary>
public sealed class LoginsBench : Bench
{
    private const int Players = 1000;
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);

    public override string Name => "logins";

    public override string Summary => "logins a second of 1,000 returning players, each with a battle result to apply";

    public override void Run()
    {
        Log.Settings.IsFileWriterEnabled = false;
        Log.Settings.IsConsoleWriterEnabled = false;
        Application.Environment = Model.Environment.Development;
        ServerBootstrap.Prepare();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);

        using var servers = new LoginServers(maxConnections: Players);
        Figure("stored result", ReturningPlayers.Seed(servers.DatabasePath, Players) / 1024.0, "KB");
        servers.Start();

        var clients = Enumerable.Range(1, Players).Select(userId => new LoginClient(servers.LobbyPort, userId)).ToArray();
        RunUntil(clients, client => client.IsConnected);
        // Holds the starting reading until the difference replaces it after the last login, which
        // keeps seeding and connecting out of the figure.
        var processorTime = servers.ProcessorTime;
        var start = Stopwatch.GetTimestamp();
        Array.ForEach(clients, client => client.Start());
        RunUntil(clients, client => client.LoginTime != null);
        var elapsed = Stopwatch.GetElapsedTime(start);
        processorTime = servers.ProcessorTime - processorTime;

        servers.Stop();
        // The pattern binds the count and compares it with the constant in one step: 998 enters
        // the branch with counted = 998, while 1,000 skips it.
        if (ReturningPlayers.CountWithOneBattle(servers.DatabasePath, Players) is var counted and not Players)
            throw new InvalidOperationException($"Only {counted} of {Players} results have counted exactly once.");

        // Sorted, because the percentiles below are picked by index: 500 for the median and 990
        // for the 99th percentile.
        var times = clients.Select(client => client.LoginTime!.Value.TotalMilliseconds).Order().ToArray();
        Figure("answered with Queued", clients.Sum(client => client.QueuedAnswers), "requests");
        Figure("refused", clients.Sum(client => client.Refusals), "requests");
        Figure("median admitted login", times[times.Length / 2], "ms");
        Figure("99th percentile", times[times.Length * 99 / 100], "ms");
        Figure("processor time of both servers", processorTime.TotalMilliseconds / Players, "ms a login");
        Figure("logins", Players / elapsed.TotalSeconds, "a second");
    }

    private static void RunUntil(LoginClient[] clients, Predicate<LoginClient> isDone)
    {
        // Each call has its own 30-second limit, so slow connecting doesn't shorten the time
        // allowed for logging in.
        var start = Stopwatch.GetTimestamp();
        while (!Array.TrueForAll(clients, isDone))
        {
            if (Stopwatch.GetElapsedTime(start) > Timeout)
                throw new TimeoutException($"{clients.Count(client => !isDone(client))} clients are still waiting.");
            foreach (var client in clients)
                client.Update(Stopwatch.GetTimestamp());
            Thread.Sleep(1);
        }
    }
}
