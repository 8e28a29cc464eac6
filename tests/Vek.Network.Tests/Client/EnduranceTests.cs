/*
 * Repeats one whole client visit against a single scripted server and checks that event handlers,
 * active tasks, threads and managed memory do not pile up. Visit connects, exchanges messages and
 * disconnects; Footprint.Take measures what is held at that moment. Twenty visits run before the
 * first measurement, so that what is created only once is already counted and the difference comes
 * from the later rounds.
 */
using System.Diagnostics;
using System.Reflection;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Network.Client;
using Vek.Network.Client.Ping;
using Vek.Network.Unplaced;
using Vek.Testing;
using Xunit.Abstractions;
using Task = Vek.Core.Tasks.Task;

namespace Vek.Network.Tests.Client;

/// <summary>Set VEK_ENDURANCE_MINUTES to run longer than the default few rounds.</summary>
public sealed class EnduranceTests(ITestOutputHelper output)
{
    private const int Rounds = 20;

    [Theory]
    [InlineData(ConnectionProtocol.Udp)]
    [InlineData(ConnectionProtocol.Tcp)]
    public void Repeated_connect_and_disconnect_cycles_leak_nothing(ConnectionProtocol protocol)
    {
        using var server = ScriptedServer.Start(protocol);
        using var client = new ClientLoop();
        for (var i = 0; i < Rounds; i++)
            Visit(client, server);

        var before = Footprint.Take(client);
        var minutes = double.Parse(Environment.GetEnvironmentVariable("VEK_ENDURANCE_MINUTES") ?? "0");
        var watch = Stopwatch.StartNew();
        var rounds = 0;
        // With the variable unset, minutes is 0 and exactly 20 rounds run; with 5, rounds go on
        // until five minutes have passed, and the last one started still finishes.
        while (rounds < Rounds || watch.Elapsed.TotalMinutes < minutes)
        {
            Visit(client, server);
            rounds++;
        }

        var after = Footprint.Take(client);
        output.WriteLine($"{protocol}: {rounds} rounds in {watch.Elapsed.TotalSeconds:0} s; before {before}; after {after}");
        Assert.Equal(before.Handlers, after.Handlers);
        Assert.Equal(before.Tasks, after.Tasks);
        Assert.InRange(after.Threads, 0, before.Threads + 2);
        Assert.InRange(after.Bytes, 0, before.Bytes + 3_000_000);
    }

    private static void Visit(ClientLoop client, ScriptedServer server)
    {
        client.Connect(server);
        client.Complete(new PingTask());
        client.Complete(new LetsEncryptTask());
        var observer = new NetworkEventObserver<EchoEvent>(_ => { });
        Assert.Equal("hello", client.Echo("hello"));
        observer.Cleanup();
        client.Engine.Disconnect(DisconnectCode.ClientLeaveServer);
        client.Pass(100);
        // These lists outlive the visit; left filled, they would count as memory growth.
        client.Statuses.Clear();
        server.Sessions.Clear();
        server.DisconnectCodes.Clear();
    }

    private sealed record Footprint(int Handlers, int Tasks, int Threads, long Bytes)
    {
        public static Footprint Take(ClientLoop client)
        {
            // Finalizers run before memory is read, and GetTotalMemory then collects again, which
            // frees what they let go.
            GC.Collect();
            GC.WaitForPendingFinalizers();
            using var process = Process.GetCurrentProcess();
            // Pool threads are subtracted because the pool changes its size on its own.
            return new Footprint(
                HandlersOf(client.Engine) + HandlersOf(TimingManager.Instance),
                Task.ActiveCount,
                process.Threads.Count - ThreadPool.ThreadCount,
                GC.GetTotalMemory(forceFullCollection: true));
        }

        /// <summary>
        /// Field-like events keep their subscribers in private delegate fields; OfType drops the
        /// null ones. Two subscribers on one event and none on another give 2.
        /// </summary>
        private static int HandlersOf(object owner) => owner.GetType()
            .GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
            .Select(field => field.GetValue(owner))
            .OfType<Delegate>()
            .Sum(handlers => handlers.GetInvocationList().Length);
    }
}
