using Vek.Network.Server;

namespace Vek.Cloud.Server;

public interface IPeerContainer
{
    /// <summary>May be read from any thread.</summary>
    int PeersAmount { get; }

    /// <summary>May be read from any thread.</summary>
    int BotsAmount { get; }

    /// <summary>Calls back for every joined peer that is still connected. On the context's fiber.</summary>
    void ForEachPeer(Action<IClientPeer> callback);
}
