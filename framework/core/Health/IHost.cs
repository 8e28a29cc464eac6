using System.Diagnostics;

namespace Vek.Core.Health;

/// <summary>Operating system access for <see cref="SystemHealth"/>.</summary>
internal interface IHost
{
    string ReadFile(string path);

    /// <summary>Lists the paths of a directory's entries, unsorted.</summary>
    IEnumerable<string> List(string folder);

    /// <summary>Runs a shell command and returns its standard output.</summary>
    string Run(string commandLine);
}

internal sealed class LinuxHost : IHost
{
    public string ReadFile(string path) => File.ReadAllText(path);

    public IEnumerable<string> List(string folder) => Directory.EnumerateFileSystemEntries(folder);

    public string Run(string commandLine)
    {
        using var shell = Process.Start(new ProcessStartInfo("/bin/bash", ["-c", commandLine])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true, // keeps "command not found" off the server console
        })!;
        shell.BeginErrorReadLine();
        var output = shell.StandardOutput.ReadToEnd();
        shell.WaitForExit();
        return output;
    }
}
