using System.Diagnostics;

namespace Vek.Core.Health;

/// <summary>What the operating system tells about the machine.</summary>
internal interface IHost
{
    string ReadFile(string path);

    /// <summary>The paths of a folder's entries, in the system's order.</summary>
    IEnumerable<string> List(string folder);

    /// <summary>What a shell command line wrote to its standard output.</summary>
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
            RedirectStandardError = true, // a tool that isn't installed is no news for the server's console
        })!;
        shell.BeginErrorReadLine();
        var output = shell.StandardOutput.ReadToEnd();
        shell.WaitForExit();
        return output;
    }
}
