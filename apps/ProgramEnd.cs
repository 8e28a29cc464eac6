using System.Runtime.InteropServices;

namespace Grimtread.Apps;

/// <summary>Turns Ctrl+C, SIGTERM and the SIGHUP of a closed terminal into a clean shutdown of the program.</summary>
internal sealed class ProgramEnd : IDisposable
{
    private readonly CancellationTokenSource _ending = new();
    private readonly PosixSignalRegistration[] _signals;

    /// <param name="ignoreSignals">Whether the signals do nothing, for a program that its parent ends.</param>
    public ProgramEnd(bool ignoreSignals = false)
    {
        Action<PosixSignalContext> handler = ignoreSignals ? Ignore : OnSignal;
        _signals = Array.ConvertAll(
            [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, handler));
    }

    public CancellationToken Token => _ending.Token;

    /// <summary>Cancels <see cref="Token"/>. Thread-safe.</summary>
    public void End() => _ending.Cancel();

    public void Dispose()
    {
        foreach (var signal in _signals)
            signal.Dispose();
    }

    private static void Ignore(PosixSignalContext signal) => signal.Cancel = true;

    private void OnSignal(PosixSignalContext signal)
    {
        signal.Cancel = true; // the program ends by itself, after everything has been closed
        End();
    }
}
