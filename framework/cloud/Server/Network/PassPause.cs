namespace Vek.Cloud.Server.Network;

/// <summary>
/// The pause between two passes of a <see cref="NetworkEngine"/>: short during traffic, and otherwise until there is something to do.
/// </summary>
/// <param name="socket">Ends a pause when a datagram arrives. Without it, the pauses are shorter.</param>
internal sealed class PassPause(SocketWaiter? socket)
{
    /// <summary>The pause during traffic, in milliseconds.</summary>
    public const int Shortest = 5;

    /// <summary>The longest pause of an idle server, in milliseconds.</summary>
    private const int Longest = 500;

    /// <summary>Milliseconds without traffic after which a server that can't wait for datagrams looks for them less often.</summary>
    private const int IdleAfter = 50;

    private readonly AutoResetEvent _signal = new(false); // used without a socket
    private int _state;
    private long _lastTraffic; // in Environment.TickCount64

    private enum State
    {
        Passing,
        Pausing,
        HasMessage,
    }

    /// <summary>Ends the pause, because a message has been queued. Thread-safe.</summary>
    public void OnMessage()
    {
        if (Interlocked.Exchange(ref _state, (int)State.HasMessage) != (int)State.Pausing)
            return;

        if (socket != null)
            socket.Wake();
        else
            _signal.Set();
    }

    /// <param name="hasTraffic">Whether the pass has received or sent something.</param>
    /// <param name="needsUpdate">Whether the next update may have to acknowledge, repeat or close something.</param>
    public void Wait(bool hasTraffic, bool needsUpdate)
    {
        var now = Environment.TickCount64;
        if (hasTraffic)
            _lastTraffic = now;

        if (hasTraffic || Interlocked.CompareExchange(ref _state, (int)State.Pausing, (int)State.Passing) != (int)State.Passing)
            Thread.Sleep(Shortest);
        else if (socket == null)
            _signal.WaitOne(now - _lastTraffic < IdleAfter ? Shortest : NetworkEngine.UpdateTime);
        else if (socket.Wait(needsUpdate ? NetworkEngine.UpdateTime : Longest))
            Thread.Sleep(1); // other messages usually follow, and can share a datagram

        Interlocked.Exchange(ref _state, (int)State.Passing); // before the pass looks for messages
    }
}
