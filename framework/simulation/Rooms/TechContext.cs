using Vek.Cloud.Master;
using Vek.Cloud.Server;
using Vek.Core.Registry;
using Vek.Core.Threading;
using Vek.Network.Dispatch;

namespace Vek.Simulation.Rooms;

/// <summary>
/// Reports the battle server's load to the master server, for load balancing. Has no peers, but a thread of its own, because its components
/// read files.
/// </summary>
public sealed class TechContext(ContextStorage storage, Initializer initializer)
    : BaseContext(storage, Fiber.CreateBlocking(nameof(TechContext)))
{
    private bool _hasReported;

    [OnStartContextHandler]
    public void OnStarted() => SendServerInfo();

    [UpdateHandler(ServerConfig.MasterServer.Perioud.SendGameServerInfo)]
    public void SendServerInfo()
    {
        if (ServerConfig.LocalMode.DisableBattleReport)
            return;

        // Players can't join without the service bus. When it fails later, the lobby servers must still know this one for its battles.
        if (!_hasReported && IsServiceLost)
            return;

        _hasReported = true;
        var engine = ServerConfig.Engine;
        var bots = ContextStorage!.TotalBotsOnline;
        StaticSingleton<MasterServerProvider>.Instance.BattleApi.SetGameServer(new ServerReport
        {
            PortUdp = engine.Battle.UdpPort,
            PortTcp = engine.Battle.TcpPort,
            TotalOnline = ContextStorage.TotalOnline + bots,
            BotsOnline = bots,
            MaxOnline = engine.Network.MaxConnections,
            Version = initializer.Version,
        });
    }
}
