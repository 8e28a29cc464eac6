using Vek.Core.Time;

namespace Vek.Network.Server;

/// <summary>
/// The time by which a client must have taken its next step into the game, or is disconnected: first its authentication, then its login to
/// the lobby or its way into a battle. Thread-safe.
/// </summary>
public sealed class EntryDeadline
{
    /// <summary>Milliseconds that a client has for a step.</summary>
    public const long StepTimeout = 10_000;

    private long _time = TimeInfo.LocalTimestamp + StepTimeout;
    private volatile bool _isSuspended;

    public bool HasPassed(long localTimestamp) => !_isSuspended && localTimestamp >= Volatile.Read(ref _time);

    /// <summary>Gives the client this many milliseconds from now.</summary>
    public void Restart(long timeout = StepTimeout) => Volatile.Write(ref _time, TimeInfo.LocalTimestamp + timeout);

    /// <summary>Suspends the deadline while the client waits for the server, unless it has passed by then.</summary>
    public void Suspend() => _isSuspended = !HasPassed(TimeInfo.LocalTimestamp);

    public void Resume() => _isSuspended = false;

    public void Remove() => Volatile.Write(ref _time, long.MaxValue);
}
