using Vek.Core.Logging;

namespace Vek.Network.Tests;

/// <summary>The error lines that were logged while it is in use, without their marks.</summary>
public sealed class ErrorLog : IDisposable
{
    private readonly bool _wasCustom = Log.UseCustomLog;

    public ErrorLog()
    {
        Log.UseCustomLog = true;
        Log.OnCustomLogError += Keep;
    }

    public List<string> Lines { get; } = [];

    public void Dispose()
    {
        Log.OnCustomLogError -= Keep;
        Log.UseCustomLog = _wasCustom;
    }

    private void Keep(string line)
    {
        lock (Lines)
            Lines.Add(line.Replace("[Error] ", ""));
    }
}
