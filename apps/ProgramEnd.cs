using System.Runtime.InteropServices;

namespace Grimtread.Apps;

/// <summary>Turns Ctrl+C and a polite kill into an ordinary end of the program.</summary>
internal sealed class ProgramEnd : IDisposable
{
    private readonly CancellationTokenSource _ending = new();
    private readonly PosixSignalRegistration[] _signals;

    public ProgramEnd() => _signals =
    [
        PosixSignalRegistration.Create(PosixSignal.SIGINT, End),
        PosixSignalRegistration.Create(PosixSignal.SIGTERM, End),
    ];

    public CancellationToken Token => _ending.Token;

    public void Dispose()
    {
        foreach (var signal in _signals)
            signal.Dispose();

        _ending.Dispose();
    }

    private void End(PosixSignalContext signal)
    {
        signal.Cancel = true; // the program ends by itself, after everything has been closed
        _ending.Cancel();
    }
}
