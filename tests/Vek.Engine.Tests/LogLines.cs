using Vek.Core.Logging;

namespace Vek.Engine.Tests;

/// <summary>Collects what is logged as a warning or an error while it lives.</summary>
internal sealed class LogLines : IDisposable
{
    private readonly List<string> _lines = [];

    public LogLines()
    {
        Log.UseCustomLog = true;
        Log.OnCustomLogError += _lines.Add;
        Log.OnCustomLogWarning += _lines.Add;
    }

    public IReadOnlyList<string> All => _lines;

    public void Dispose()
    {
        Log.OnCustomLogError -= _lines.Add;
        Log.OnCustomLogWarning -= _lines.Add;
        Log.UseCustomLog = false;
    }
}
