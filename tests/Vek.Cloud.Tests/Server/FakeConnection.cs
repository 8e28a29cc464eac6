/*
 * Stands in for a transport in tests: it owns a real ClientPeer and records how that peer was
 * disconnected and when it finished, while outgoing data is dropped.
 */
using Vek.Cloud.Server.Network;
using Vek.Core.Threading;

namespace Vek.Cloud.Tests.Server;

/// <summary>An in-memory connection without a socket.</summary>
internal sealed class FakeConnection : INetworkPeer
{
    /// <summary>
    /// Static, so that connections share one pool and do not each change the pool count that tests
    /// compare.
    /// </summary>
    private static readonly IThreadPool Pool = ThreadManagement.GetThreadPool("test peers", 2, canSubstitute: false);

    public FakeConnection() => Peer = new ClientPeer(startContext: null, this, Pool) { OnEnded = _ => IsOver = true };

    public ClientPeer Peer { get; }

    /// <summary>Whether the peer has finished shutting down.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The disconnect code, or null while connected.</summary>
    public int? Code { get; private set; }

    public int Id => 0;

    public Action<int>? OnDisconnectHandler { private get; set; }

    public Action? OnConnectHandler { private get; set; }

    public Action<byte[]>? OnReceiveBinaryHandler { private get; set; }

    public void SetReady()
    {
    }

    public void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
    }

    /// <summary>
    /// The first code wins. It is stored before the handler runs, so a nested or repeated call
    /// returns at once.
    /// </summary>
    public void Disconnect(int code)
    {
        if (Code != null)
            return;

        Code = code;
        OnDisconnectHandler!(code);
    }

    public void OnConnect() => OnConnectHandler?.Invoke();

    public void OnReceive(byte[] data) => OnReceiveBinaryHandler!(data);
}
