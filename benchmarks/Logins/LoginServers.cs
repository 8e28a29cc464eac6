/*
 * Runs a backend and a lobby server as child processes that share a temporary home and one
 * settings file. Start writes the settings, then launches the backend and, once that reports
 * ready, the lobby. Stop ends them in reverse order, and Dispose also deletes the home, so
 * anything needed from the database must be read before.
 */
using System.Diagnostics;
using System.Globalization;
using Grimtread.Model;
using Grimtread.Server.Backend;
using Vek.Testing;

namespace Grimtread.Bench.Logins;

/// <summary>A backend and a lobby server as child processes, on free ports and in a temporary home.</summary>
internal sealed class LoginServers(int maxConnections) : IDisposable
{
    private readonly DirectoryInfo _home = Directory.CreateTempSubdirectory("grimtread-bench-");
    /// <summary>
    /// A stack, so that Stop ends the lobby before the backend.
    /// </summary>
    private readonly Stack<Process> _processes = new();

    public int LobbyPort { get; } = FreePort.Udp();

    /// <summary>
    /// The settings file names no database, so the default file name applies.
    /// </summary>
    public string DatabasePath => Path.Combine(_home.FullName, new BackendSettings().DatabaseFile);

    /// <summary>
    /// Counts only running servers; after Stop the stack is empty and the sum zero, so read it
    /// earlier.
    /// </summary>
    public TimeSpan ProcessorTime => TimeSpan.FromTicks(_processes.Sum(process => process.TotalProcessorTime.Ticks));

    private string SettingsPath => Path.Combine(_home.FullName, "server.json");

    public void Start()
    {
        // With two dollar signs, double braces insert a value and single ones stay part of the
        // JSON.
        File.WriteAllText(SettingsPath, $$"""
            {
              "data_server": { "port": {{FreePort.Tcp()}}, "password": "for this benchmark" },
              "master_server": { "port": {{FreePort.Tcp()}} },
              "engine": { "lobby": { "udp_port": {{LobbyPort}} }, "network": { "max_connections": {{maxConnections}} } }
            }
            """);
        Start("backend", "broker :: connected");
        Start("lobby", "udp engine :: started");
    }

    /// <summary>Ends the servers in order, so that every profile is saved.</summary>
    public void Stop()
    {
        while (_processes.TryPop(out var process))
        {
            // TERM asks the server to shut down, whereas Process.Kill would end it with no chance
            // to save. Waiting for the exit keeps the backend up until the lobby is done.
            using var signal = Process.Start("kill", ["-TERM", process.Id.ToString(CultureInfo.InvariantCulture)]);
            process.WaitForExit();
            process.Dispose();
        }
    }

    public void Dispose()
    {
        // Harmless after an earlier Stop, as the stack is then empty.
        Stop();
        _home.Delete(recursive: true);
    }

    private void Start(string type, string readyLine)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "grimtread-server.dll");
        var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--server_type=" + type, "--settings=" + SettingsPath])
        {
            RedirectStandardOutput = true,
            Environment = { [HomeFolder.Variable] = _home.FullName },
        })!;
        // Pushed before the wait, so that Dispose also ends a server that never gets ready.
        _processes.Push(process);
        // A null line means the output has ended; it enters the loop too and throws there.
        while (process.StandardOutput.ReadLine() is var line && line?.Contains(readyLine, StringComparison.Ordinal) != true)
        {
            if (line == null)
                throw new InvalidOperationException($"The {type} has ended before it was ready.");
        }

        // Keeps reading the output in the background; otherwise the pipe would fill up and block
        // the server as it writes.
        _ = process.StandardOutput.BaseStream.CopyToAsync(Stream.Null);
    }
}
