using Grimtread.Model.Messages;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Accounts;

/// <summary>Accepts and ignores the battle's sleep request, which a client may still send in the lobby.</summary>
public sealed class DummyPlayerSleepComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [RequestHandler(BattleRequestCode.PlayerSleep)]
    public INetworkResponse? OnPlayerSleepRequest(INetworkRequest request, IClientPeer peer) => null;
}
