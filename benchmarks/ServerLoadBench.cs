/*
 * Runs in two roles chosen by the command line. Without the clients argument, it starts a server,
 * measures an idle context and launches the same program again as the client process, passing it
 * the port. The two sides keep in step through the child's standard output: RunServer reads its
 * own processor time when the started and ended lines arrive. Program picks the benchmark by the
 * first argument, so the child's arguments begin with this benchmark's name.
 */
using System.Diagnostics;
using System.Globalization;
using Grimtread.Bench.ServerLoad;
using Vek.Cloud.Lobby;
using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Testing;

namespace Grimtread.Bench;

/// <summary>
/// Measures the CPU use of a busy lobby server. The clients run in a separate process so that only the server is measured.
/// </summary>
public sealed class ServerLoadBench : Bench
{
    private const int Clients = 1000;
    private const int IdleContexts = 200;
    private const string ClientsArgument = "clients";

    public override string Name => "server-load";

    public override string Summary => "processor cores that a server uses for 1,000 clients with ten requests a second each";

    public override void Run()
    {
        Log.Settings.IsFileWriterEnabled = false;
        Log.Settings.IsConsoleWriterEnabled = false;
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        // Matches the last two arguments, whatever comes before them.
        if (Environment.GetCommandLineArgs() is [.., ClientsArgument, var port])
            new LoadClients(int.Parse(port, CultureInfo.InvariantCulture), Clients).Run();
        else
            RunServer();
    }

    private static void RunServer()
    {
        var port = FreePort.Udp();
        var server = new Instance(new NetworkEngine.Config(port, 0, Clients, 0, 1), new OneNexus());
        // Measured before the client process starts, so that no client traffic adds to the memory.
        Figure("idle context", MeasureContext(server.ContextStorage) / 1024.0, "KB");

        string[] arguments =
            [Environment.GetCommandLineArgs()[0], "server-load", ClientsArgument, port.ToString(CultureInfo.InvariantCulture)];
        using var clients = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        using var self = Process.GetCurrentProcess();

        try
        {
            Expect(clients, LoadClients.Started);
            var used = self.TotalProcessorTime;
            var start = Stopwatch.GetTimestamp();

            Expect(clients, LoadClients.Ended);
            // Process may cache its data, so without a refresh the second reading could repeat the
            // first.
            self.Refresh();
            used = self.TotalProcessorTime - used;
            // Processor time over elapsed time, summed over all threads: 10 s of processor time in
            // 20 s is 0.5 cores, and the result can exceed 1.
            var cores = used / Stopwatch.GetElapsedTime(start);

            // Returns once the clients have closed their output, so their figures are printed
            // before the server's.
            Console.Write(clients.StandardOutput.ReadToEnd());
            Figure("server", cores, "cores");
        }
        finally
        {
            // Also reached when Expect throws, so a failed run leaves no client process behind.
            clients.Kill();
            server.Stop();
        }
    }

    private static void Expect(Process clients, string line)
    {
        // ReadLine blocks until a line arrives and returns null if the clients have exited, which
        // also ends in the exception.
        if (clients.StandardOutput.ReadLine() is var said && said != line)
            throw new InvalidOperationException($"The clients printed '{said}' instead of '{line}'.");
    }

    /// <summary>Returns the working set growth, in bytes, for each additional idle context.</summary>
    private static long MeasureContext(ContextStorage storage)
    {
        Open(storage).ForEach(group => group.Terminate()); // warm-up: excludes one-time allocations
        var before = UsedMemory();
        var idle = Open(storage);
        Thread.Sleep(1000); // until every periodic handler has run
        var used = UsedMemory() - before;
        idle.ForEach(group => group.Terminate());
        // Spreads the growth over the 200 contexts: 20,480,000 bytes are 102,400 for each, or 100
        // KB.
        return used / idle.Count;
    }

    private static List<GroupContext> Open(ContextStorage storage)
    {
        var groups = new List<GroupContext>();
        for (var i = 0; i < IdleContexts; i++)
        {
            var group = new GroupContext(storage);
            group.Launch();
            groups.Add(group);
        }

        return groups;
    }

    private static long UsedMemory()
    {
        // Collects first, so that dead objects count as little as possible. A new Process object
        // is opened on each call and so reads a current value.
        GC.Collect();
        using var self = Process.GetCurrentProcess();
        return self.WorkingSet64;
    }

    private sealed class OneNexus : IContextInitializer
    {
        public void InitializeContextStorage(ContextStorage storage)
        {
            // The storage gets a single nexus context; the other contexts need no setup here, so
            // the method below is empty.
            new NexusContext(storage).Launch();
        }

        public void InitializeContext(BaseContext context)
        {
        }
    }
}
