using System.Collections.Concurrent;
using System.Diagnostics;

namespace EndToEnd.Tests.Servers;

/// <summary>A server program that runs, and what it says.</summary>
internal sealed class ServerProcess : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60); // a busy machine

    private readonly Process _process;
    private readonly ConcurrentQueue<string> _lines = new();

    /// <param name="folder">Where its logs go.</param>
    /// <param name="variables">Environment variables.</param>
    /// <param name="options">The command line.</param>
    public ServerProcess(string folder, IReadOnlyDictionary<string, string> variables, params string[] options)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "grimtread-server.dll"), .. options])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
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

    /// <summary>Errors included.</summary>
    public string Output => string.Join('\n', _lines);

    public void WaitFor(string text)
    {
        var hasCome = SpinWait.SpinUntil(() => Output.Contains(text, StringComparison.Ordinal) || _process.HasExited, Patience);
        Assert.True(hasCome && Output.Contains(text, StringComparison.Ordinal), $"The server has not said \"{text}\" but:\n{Output}");
    }

    /// <summary>Waits until it has ended by itself, or by a signal ("TERM", "INT"), and returns the exit code.</summary>
    public int End(string? signal = null)
    {
        if (signal != null)
            Process.Start("kill", [$"-{signal}", $"{_process.Id}"]).WaitForExit();

        Assert.True(_process.WaitForExit(Patience), "The server does not end:\n" + Output);
        _process.WaitForExit(); // until all of its output has been read
        return _process.ExitCode;
    }

    /// <summary>Without a farewell, as when the machine loses power.</summary>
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
