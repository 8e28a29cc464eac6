using System.Collections.Concurrent;
using System.Diagnostics;
using Grimtread.Model;
using Vek.Testing;

namespace EndToEnd.Tests;

/// <summary>One of the game's programs as a child process, with its console output.</summary>
internal abstract class ProgramProcess : IDisposable
{
    // On a busy machine, a tick comes late, the backend may answer the first requests too late, and the game may lose a connection.
    private static readonly string[] BusyErrors =
    [
        "too long update",
        "ConnectToMasterServer, failed with result == false, error = timeout",
        "did not answer in time",
        "Lobby custom authorization failed",
        "Communication with the server was gone",
    ];

    private readonly Process _process;
    private readonly ConcurrentQueue<string> _lines = new();

    /// <param name="command">The program and its command line; variables such as "PATH=" may come first.</param>
    /// <param name="folder">Its home folder.</param>
    /// <param name="variables">Environment variables.</param>
    protected ProgramProcess(string[] command, string folder, IReadOnlyDictionary<string, string> variables)
    {
        // A test run in the background of a script inherits ignored signals, and would pass them on to the program.
        var start = new ProcessStartInfo("env", ["--default-signal=INT,HUP", .. command])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment =
            {
                [HomeFolder.Variable] = folder,
                ["DOTNET_TieredCompilation"] = "1", // a server starts a second sooner
            },
        };
        foreach (var (name, value) in variables)
            start.Environment[name] = value;

        _process = new Process { StartInfo = start };
        _process.OutputDataReceived += Keep;
        _process.ErrorDataReceived += Keep;
        _process.Start();
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    /// <summary>Standard output and standard error so far.</summary>
    public string Output => string.Join('\n', _lines);

    public bool HasExited => _process.HasExited;

    /// <summary>Whether a log line reports an error other than that the machine is busy.</summary>
    public static bool IsError(string logLine) => logLine.Contains("[Error]") && !Array.Exists(BusyErrors, logLine.Contains);

    /// <summary>The command that runs one of the programs that were built with the tests.</summary>
    protected static string[] RunBuilt(string assembly, params string[] options) =>
        ["dotnet", Path.Combine(AppContext.BaseDirectory, assembly), .. options];

    public void WaitFor(string text)
    {
        var hasCome = SpinWait.SpinUntil(() => Output.Contains(text, StringComparison.Ordinal) || _process.HasExited, SlowMachine.Timeout);
        Assert.True(hasCome && Output.Contains(text, StringComparison.Ordinal), $"The program has not printed \"{text}\" but:\n{Output}");
    }

    /// <summary>
    /// Waits for the process to exit, after sending it the signal ("TERM", "INT", "HUP") if there is one, and returns the exit code.
    /// </summary>
    public int End(string? signal = null)
    {
        if (signal != null)
            Signal(signal);

        Assert.True(_process.WaitForExit(SlowMachine.Timeout), "The program does not end:\n" + Output);
        _process.WaitForExit(); // until all of its output has been read
        return _process.ExitCode;
    }

    /// <summary>Sends a signal, such as "STOP" and "CONT" for a process that hangs.</summary>
    public void Signal(string signal) => Process.Start("kill", [$"-{signal}", $"{_process.Id}"]).WaitForExit();

    /// <summary>Kills the process with SIGKILL, which it can't handle.</summary>
    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        if (!_process.HasExited)
            Kill();

        _process.Dispose();
    }

    private void Keep(object sender, DataReceivedEventArgs line)
    {
        if (line.Data != null)
            _lines.Enqueue(line.Data);
    }
}
