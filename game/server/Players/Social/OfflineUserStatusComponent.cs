using Grimtread.Model.Social;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Network.Service;

namespace Grimtread.Server.Players.Social;

/// <summary>A status component that does nothing, for rooms inside the client, which have no presence to publish.</summary>
public sealed class OfflineUserStatusComponent : IUserStatusComponent
{
    public void Init(BaseContext context)
    {
    }

    public void Register(Actor? actor, OnlineStatus onlineStatus)
    {
    }

    public void OnServiceKickEvent(IServiceEvent serviceEvent)
    {
    }

    public void ResetPassport(int userId)
    {
    }
}
