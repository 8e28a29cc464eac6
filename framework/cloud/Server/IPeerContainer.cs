using Vek.Network.Server;

namespace Vek.Cloud.Server;

public interface IPeerContainer
{
    /// <summary>The number of joined peers. Thread-safe.</summary>
    int PeersAmount { get; }

    /// <summary>The number of bots. Thread-safe.</summary>
    int BotsAmount { get; }

    /// <summary>Invokes the callback for each joined peer that is still connected. Call on the context's fiber.</summary>
    void ForEachPeer(Action<IClientPeer> callback);
}
