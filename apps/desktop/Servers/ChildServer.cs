using System.Diagnostics;
using System.Text;
using Grimtread.Model;
using Grimtread.Server;
using Vek.Core.Logging;

namespace Grimtread.Desktop.Servers;

/// <summary>One server running as a child process, controlled through the <see cref="Supervision"/> protocol.</summary>
internal sealed class ChildServer : IDisposable
{
    private readonly Process _process;
    private readonly TaskCompletionSource _ready = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly TaskCompletionSource _crashed = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private volatile string? _lastError;
    private volatile bool _isStopping;

    /// <param name="type">"backend", "lobby" or "battle".</param>
    /// <param name="settingsPath">The server settings file.</param>
    /// <param name="masterServer">The master server's address.</param>
    /// <param name="password">See <see cref="Supervision.PasswordVariable"/>.</param>
    /// <param name="ports">Ports that replace those of the settings, or null.</param>
    public ChildServer(string type, string settingsPath, string masterServer, string password, ServerPorts? ports)
    {
        Type = type;
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "grimtread-server.exe" : "grimtread-server");
        var start = new ProcessStartInfo(program, [$"--server_type={type}", $"--settings={settingsPath}", Supervision.Option])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardErrorEncoding = Encoding.UTF8,
            CreateNoWindow = true,
            Environment =
            {
                [HomeFolder.Variable] = HomeFolder.Path,
                [LocalServers.MasterServerVariable] = masterServer,
                [Supervision.PasswordVariable] = password,
                ["DOTNET_ROOT"] = DotnetRoot,
                ["DOTNET_TieredCompilation"] = "1", // starts a second sooner, which matters more here than many logins at once
            },
        };
        if (ports != null)
        {
            start.ArgumentList.Add($"--server_port={ports.Of(type)}");
            start.Environment[Supervision.BusPortVariable] = $"{ports.Bus}";
        }

        _process = new Process { StartInfo = start };
        _process.OutputDataReceived += OnOutput;
        _process.ErrorDataReceived += OnError;
        _process.Start();
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    public string Type { get; }

    /// <summary>Completes when the server can be used; fails, naming the server and the reason, if it ends before that.</summary>
    public Task Ready => _ready.Task;

    /// <summary>Completes if the server ends unasked after it was ready.</summary>
    public Task Crashed => _crashed.Task;

    /// <summary>
    /// The folder of the .NET runtime that runs this program, so that the server finds it even in a non-standard location.
    /// </summary>
    private static string DotnetRoot => Path.GetFullPath("../../..", Path.GetDirectoryName(typeof(object).Assembly.Location)!);

    /// <summary>Asks the server to save and exit, and returns at once.</summary>
    public void RequestStop()
    {
        _isStopping = true;
        try
        {
            _process.StandardInput.WriteLine(Supervision.Stop);
        }
        catch (IOException exception)
        {
            Log.Info($"servers :: the {Type} server has ended already: {exception.Message}");
        }
    }

    public void Kill()
    {
        _isStopping = true;
        _process.Kill();
    }

    /// <summary>Waits for the server to exit, and kills it after the timeout.</summary>
    public void WaitForExit(TimeSpan timeout)
    {
        if (_process.WaitForExit(timeout))
            return;

        Log.Error($"servers :: the {Type} server did not end within {timeout.TotalSeconds} s and is killed");
        _process.Kill();
    }

    public void Dispose() => _process.Dispose();

    private void OnOutput(object sender, DataReceivedEventArgs line)
    {
        if (line.Data == Supervision.Ready)
            _ready.TrySetResult();
    }

    private void OnError(object sender, DataReceivedEventArgs line)
    {
        if (line.Data != null)
        {
            _lastError = line.Data;
            return;
        }

        // The stream has closed: the process is gone.
        var reason = _lastError ?? "it gave no reason";
        if (_isStopping)
        {
            _ready.TrySetCanceled();
        }
        else if (!_ready.TrySetException(new ServerStartException($"The {Type} server could not start: {reason}")))
        {
            Log.Error($"servers :: the {Type} server has ended: {reason}");
            _crashed.SetResult();
        }
    }
}
