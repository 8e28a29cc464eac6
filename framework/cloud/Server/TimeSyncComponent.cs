using Vek.Cloud.Messages;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>Synchronizes the clients' clocks with the server's. Each message is timestamped when it is serialized.</summary>
public sealed class TimeSyncComponent : IContextComponent
{
    private BaseContext? _context;

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(RequestCode.TimeSync)]
    public INetworkResponse? OnTimeSyncRequest(INetworkRequest request, IClientPeer peer) =>
        NetworkOperationFactory.CreateResponse(request);

    [UpdateHandler(ServerConfig.Time.SyncPeriodTimestamp)]
    public void UpdateTimeSync() => _context!.Broadcast(NetworkPool.GetOperation<TimeSyncEvent>());
}
