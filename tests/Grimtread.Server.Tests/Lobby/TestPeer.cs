using System.Collections.Concurrent;
using Vek.Cloud.Server;
using Vek.Network;
using Vek.Testing;

namespace Grimtread.Server.Tests.Lobby;

/// <summary>A fake client peer whose requests are handled directly, and which records what it is sent.</summary>
internal sealed class TestPeer : FakePeer
{
    public ConcurrentQueue<INetworkOperation> Received { get; } = new();

    public override void Send(INetworkOperation operation) => Received.Enqueue(operation);

    protected override void OnDisconnected()
    {
        base.OnDisconnected();
        ((BaseContext?)Context)?.Schedule(() => PeerData?.Dispose());
    }
}
