using System.Diagnostics;
using System.Net.Sockets;

namespace Vek.Testing;

/// <summary>Runs an installed server program for a test, on a free port and in a temporary folder.</summary>
public sealed class ServerProgram : IDisposable
{
    // PostgreSQL refuses to run as root.
    private const string PostgresScript = """
        bin=$(ls -d /usr/lib/postgresql/*/bin | tail -1)
        [ "$(id -u)" != 0 ] || { chown postgres "$0"; as="setpriv --reuid=postgres --regid=postgres --clear-groups"; }
        cd "$0"
        [ -d data ] || $as "$bin/initdb" --no-sync --auth=trust --username=test --encoding=UTF8 --locale=C data
        rm -f data/postmaster.pid
        exec $as "$bin/postgres" -D data -h 127.0.0.1 -p "$1" -k "" -c dynamic_shared_memory_type=mmap
        """;

    // RabbitMQ has taken more than two minutes to start beside several test runs.
    private static readonly TimeSpan StartTimeout = 2 * SlowMachine.Timeout;

    private readonly string _folder = Directory.CreateTempSubdirectory("grimtread-test-").FullName;
    private readonly Func<string, int, ProcessStartInfo> _describe;
    private readonly Func<int, bool> _isReady;
    private Process? _process;

    /// <param name="describe">How to start the program with this folder and port.</param>
    /// <param name="isReady">For a program that listens on its port before it can serve.</param>
    public ServerProgram(Func<string, int, ProcessStartInfo> describe, Func<int, bool>? isReady = null)
    {
        _isReady = isReady ?? (_ => true);
        _describe = describe;
        try
        {
            Start();
        }
        catch when (_process != null)
        {
            Dispose();
            throw;
        }
    }

    public int Port { get; } = FreePort.Tcp();

    public static ServerProgram Redis() => new((folder, port) =>
        new ProcessStartInfo("redis-server", ["--bind", "127.0.0.1", "--port", $"{port}", "--dir", folder, "--save", ""]));

    /// <summary>Starts RabbitMQ with a private name service, which would otherwise keep running on a machine-wide port.</summary>
    public static ServerProgram RabbitMq(ServerProgram nameService) => new((folder, port) =>
        new ProcessStartInfo("/usr/lib/rabbitmq/bin/rabbitmq-server")
        {
            Environment =
            {
                ["HOME"] = folder,
                ["ERL_EPMD_ADDRESS"] = "127.0.0.1",
                ["ERL_EPMD_PORT"] = $"{nameService.Port}",
                ["RABBITMQ_NODENAME"] = $"test{port}@localhost",
                ["RABBITMQ_NODE_IP_ADDRESS"] = "127.0.0.1",
                ["RABBITMQ_NODE_PORT"] = $"{port}",
                ["RABBITMQ_DIST_PORT"] = $"{FreePort.Tcp()}",
                ["RABBITMQ_MNESIA_BASE"] = Path.Combine(folder, "data"),
                ["RABBITMQ_LOG_BASE"] = Path.Combine(folder, "log"),
                ["RABBITMQ_LOGS"] = "-",
                ["RABBITMQ_ENABLED_PLUGINS_FILE"] = Path.Combine(folder, "plugins"),
                ["RABBITMQ_CONFIG_FILE"] = Path.Combine(folder, "rabbitmq"),
                ["RABBITMQ_SERVER_ADDITIONAL_ERL_ARGS"] = "+S 2 +sbwt none",
            },
        });

    /// <summary>A PostgreSQL server with an empty database "postgres", in which the user "test" needs no password.</summary>
    public static ServerProgram Postgres() => new(
        (folder, port) => new ProcessStartInfo("sh", ["-c", PostgresScript, folder, $"{port}"]), AcceptsPostgresConnections);

    public static ServerProgram ErlangNames() => new((_, port) =>
        new ProcessStartInfo("epmd", ["-address", "127.0.0.1", "-port", $"{port}"]));

    /// <summary>Starts the server and waits until it responds. Repeats that if it ends, because a port was in use for a moment.</summary>
    public void Start()
    {
        StartProcess();
        Assert.True(SpinWait.SpinUntil(IsListening, StartTimeout), $"{_process!.StartInfo.FileName} does not answer on port {Port}");
    }

    /// <summary>Sends a signal, such as "STOP" and "CONT" for a server that hangs.</summary>
    public void Signal(string signal) => Process.Start("kill", [$"-{signal}", $"{_process!.Id}"]).WaitForExit();

    /// <summary>Kills the server without a clean shutdown, as in a power failure.</summary>
    public void Kill()
    {
        _process!.Kill(entireProcessTree: true);
        _process.WaitForExit();
        _process.Dispose();
    }

    public void Dispose()
    {
        Kill();
        Directory.Delete(_folder, recursive: true);
    }

    private static bool AcceptsPostgresConnections(int port)
    {
        using var probe = Process.Start("pg_isready", ["--quiet", "--host=127.0.0.1", $"--port={port}", "--username=test"]);
        probe.WaitForExit();
        return probe.ExitCode == 0;
    }

    private void StartProcess()
    {
        var start = _describe(_folder, Port);
        start.RedirectStandardOutput = start.RedirectStandardError = start.RedirectStandardInput = true;
        _process = Process.Start(start)!;
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    private bool IsListening()
    {
        if (_process!.HasExited)
            StartProcess();

        try
        {
            using var client = new TcpClient("127.0.0.1", Port);
            return _isReady(Port);
        }
        catch (SocketException)
        {
            Thread.Sleep(20);
            return false;
        }
    }
}
