/*
 * Runs 30 full battles on a server in this process and reports the processor time they need. Run
 * also serves as the entry of the child process: with the clients argument and a port it plays the
 * clients, otherwise it starts the server and then launches the same program again with those
 * arguments. The two talk over the child's standard streams: the first line in carries the
 * passports, and each empty line after it asks for the bytes received so far. Measure warms up,
 * opens the measuring window and prints the figures.
 */
using System.Diagnostics;
using System.Globalization;
using Grimtread.Bench.BattleServer;
using Grimtread.Model.Rules;
using Grimtread.Server.Hosting;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Logging;
using Vek.Simulation.Servers;
using Vek.Testing;

namespace Grimtread.Bench;

/// <summary>
/// Measures what full battles cost a battle server. The clients run in a separate process, so only the server is measured.
/// </summary>
public sealed class BattleServerBench : Bench
{
    private const int Battles = 30;
    private const string ClientsArgument = "clients";

    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(12);
    private static readonly TimeSpan Measured = TimeSpan.FromSeconds(20);

    public override string Name => "battle-server";

    public override string Summary => "team deathmatch battles of ten players that one core of a battle server can run";

    public override void Run()
    {
        Log.Settings.IsFileWriterEnabled = false;
        // Matches when the last two arguments are the word and a port, so "battle-server clients
        // 5000" runs the clients against port 5000.
        if (Environment.GetCommandLineArgs() is [.., ClientsArgument, var port])
            BattleClients.Run(int.Parse(port, CultureInfo.InvariantCulture));
        else
            RunServer();
    }

    private void RunServer()
    {
        GameConfigLoader.Load();
        // The kill limit is set out of reach, so that kills can't end a battle during the
        // measurement.
        var mode = GameConfigStorage.ConfigModel.TeamDeathmatch;
        (mode.KillsRequired, mode.CameraFlyTime) = (int.MaxValue, 0);
        ServerConfig.LocalMode.DisableBattleReport = true;

        // Picked here rather than by the server, because the child needs the same number on its
        // command line.
        var port = FreePort.Udp();
        var battles = new BenchBattles(Battles);
        var server = new Application(ServerApplicationType.BattleServer);
        server.StartOnline(
            new NetworkEngine.Config(port, 0, Battles * BenchBattles.PlayersPerBattle, 0, 1),
            new Vek.Simulation.Rooms.Initializer(battles, Name, 0));

        // Argument 0 is the path of the running program, which "dotnet" starts a second time.
        string[] arguments = [Environment.GetCommandLineArgs()[0], Name, ClientsArgument, port.ToString(CultureInfo.InvariantCulture)];
        using var clients = Process.Start(
            new ProcessStartInfo("dotnet", arguments) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        try
        {
            // All passports go into one line, since every later line is a request for the byte
            // count.
            clients.StandardInput.WriteLine(string.Join(' ', battles.Passports.Select(passport => passport.Serialize())));
            Measure(battles, clients);
        }
        finally
        {
            // Also reached when the measurement throws, so that the child doesn't outlive the
            // benchmark.
            clients.Kill();
            server.Stop();
        }
    }

    private static void Measure(BenchBattles battles, Process clients)
    {
        Thread.Sleep(WarmUp);
        // Asked before the processor time and clock are read, and again only after both were read,
        // so that waiting for the child stays out of the cores figure.
        var receivedBefore = AskReceivedBytes(clients);
        var usedBefore = Environment.CpuUsage.TotalTime;
        var start = Stopwatch.GetTimestamp();
        battles.IsMeasuring = true;
        Thread.Sleep(Measured);
        battles.IsMeasuring = false;
        var elapsed = Stopwatch.GetElapsedTime(start);
        // 10 s of processor time in 20 s are 0.5 cores, and 30 battles on 0.5 cores make 60 a
        // core.
        var cores = (Environment.CpuUsage.TotalTime - usedBefore) / elapsed;
        var received = AskReceivedBytes(clients) - receivedBefore;

        const int Players = Battles * BenchBattles.PlayersPerBattle;
        // Missing players would make the server look cheaper, so no figure is printed then.
        if (battles.PlayersInRooms != Players)
            throw new InvalidOperationException($"Only {battles.PlayersInRooms} of {Players} players are in their battles.");

        // Ascending order turns an index into a percentile: of 1000 values, 500 is the median and
        // 990 the 99th percentile.
        var lateness = battles.TickLateness.Order().ToArray();
        Figure("shots of one player", battles.Shots / elapsed.TotalSeconds / Players, "a second");
        Figure("traffic to one client", received / elapsed.TotalSeconds / Players / 1024, "KB/s");
        Figure("ticks of one room", lateness.Length / elapsed.TotalSeconds / Battles, "a second");
        Figure("tick lateness, median", lateness[lateness.Length / 2], "ms");
        Figure("tick lateness, 99th percentile", lateness[lateness.Length * 99 / 100], "ms");
        Figure($"server with {Battles} battles", cores, "cores");
        Figure("full battles", Battles / cores, "a core");
    }

    private static long AskReceivedBytes(Process clients)
    {
        clients.StandardInput.WriteLine();
        var answer = clients.StandardOutput.ReadLine();
        // If the child has ended, the answer is null, which fails to parse and ends here as well.
        return long.TryParse(answer, out var bytes) ? bytes : throw new InvalidOperationException($"The clients failed: {answer}");
    }
}
