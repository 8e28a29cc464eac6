using Vek.Cloud.Server.Network;
using Vek.Core.Threading;

namespace Vek.Cloud.Tests.Server;

/// <summary>A connection without a wire.</summary>
internal sealed class FakeConnection : INetworkPeer
{
    private static readonly IThreadPool Pool = ThreadManagement.GetThreadPool("test peers", 2, canSubstitute: false);

    public FakeConnection() => Peer = new ClientPeer(startContext: null, this, Pool) { OnEnded = _ => IsOver = true };

    public ClientPeer Peer { get; }

    /// <summary>Nothing is left to do for the peer.</summary>
    public bool IsOver { get; private set; }

    /// <summary>With what the connection ended.</summary>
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
