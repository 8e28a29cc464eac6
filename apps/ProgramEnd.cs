using System.Runtime.InteropServices;

namespace Grimtread.Apps;

/// <summary>Turns Ctrl+C and SIGTERM into a clean shutdown of the program.</summary>
internal sealed class ProgramEnd : IDisposable
{
    private readonly CancellationTokenSource _ending = new();
    private readonly PosixSignalRegistration[] _signals;

    /// <param name="ignoreInterrupt">Whether Ctrl+C does nothing, for a program whose parent handles it.</param>
    public ProgramEnd(bool ignoreInterrupt = false) => _signals =
    [
        PosixSignalRegistration.Create(PosixSignal.SIGINT, ignoreInterrupt ? Ignore : OnSignal),
        PosixSignalRegistration.Create(PosixSignal.SIGTERM, OnSignal),
    ];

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
