namespace Vek.Cloud.Server.Network;

/// <summary>
/// The pause between two passes of a <see cref="NetworkEngine"/>: short during traffic, and otherwise until there is something to do.
/// </summary>
/// <param name="socket">Ends a pause when a datagram arrives. Without it, the pauses are shorter.</param>
internal sealed class PassPause(SocketWaiter? socket)
{
    /// <summary>The pause during traffic, in milliseconds.</summary>
    public const int Shortest = 5;

    /// <summary>The longest pause after a message, in milliseconds: it may have to be acknowledged or repeated.</summary>
    private const int AfterMessage = NetworkEngine.UpdateTime;

    /// <summary>The longest pause of an idle server, in milliseconds.</summary>
    private const int Longest = 500;

    /// <summary>Milliseconds within which a message is usually acknowledged, also if it had to be repeated.</summary>
    private const int ConfirmationTime = 1000;

    /// <summary>Milliseconds without traffic after which a server that can't wait for datagrams looks for them less often.</summary>
    private const int IdleAfter = 50;

    private readonly AutoResetEvent _signal = new(false); // used without a socket
    private int _state;
    private long _lastMessage; // in Environment.TickCount64, like the next one
    private long _lastTraffic;

    private enum State
    {
        Passing,
        Pausing,
        HasMessage,
    }

    /// <summary>Call it when a message has been received or queued. Thread-safe.</summary>
    public void OnMessage()
    {
        Volatile.Write(ref _lastMessage, Environment.TickCount64);
        if (Interlocked.Exchange(ref _state, (int)State.HasMessage) != (int)State.Pausing)
            return;

        if (socket != null)
            socket.Wake();
        else
            _signal.Set();
    }

    /// <param name="hasTraffic">Whether the pass has received or sent something.</param>
    public void Wait(bool hasTraffic)
    {
        var now = Environment.TickCount64;
        if (hasTraffic)
            _lastTraffic = now;

        if (hasTraffic || Interlocked.CompareExchange(ref _state, (int)State.Pausing, (int)State.Passing) != (int)State.Passing)
            Thread.Sleep(Shortest);
        else if (socket == null)
            _signal.WaitOne(now - _lastTraffic < IdleAfter ? Shortest : AfterMessage);
        else if (socket.Wait(now - Volatile.Read(ref _lastMessage) < ConfirmationTime ? AfterMessage : Longest))
            Thread.Sleep(1); // other messages usually follow, and can share a datagram

        Interlocked.Exchange(ref _state, (int)State.Passing); // before the pass looks for messages
    }
}
