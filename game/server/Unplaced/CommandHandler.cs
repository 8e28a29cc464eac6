using Vek.Core.Logging;
using Vek.Network;
using Vek.Simulation.Servers;

namespace Grimtread.Server.Unplaced;

/// <summary>Operator commands for a running server.</summary>
public static class CommandHandler
{
    /// <summary>Disconnects every player of every server in this process. Thread-safe.</summary>
    public static void KickAll()
    {
        Log.Info("=== start kick players");
        var contexts = ApplicationWrapper.Applications.SelectMany(server => server.CurrentInstance?.ContextStorage.GetContextList() ?? []);
        foreach (var peer in contexts.SelectMany(context => context.GetPeers()))
        {
            Log.Info($"== peer id = {peer.PeerId} disconnecting");
            peer.Disconnect(DisconnectCode.SystemTerminal);
        }
    }
}
