using Grimtread.Model.Social;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Network.Service;

namespace Grimtread.Server.Players.Social;

/// <summary>Publishes the presence of a context's players.</summary>
public interface IUserStatusComponent : IContextComponent
{
    /// <summary>Publishes the status. Call it only for an actor whose user id has been proven.</summary>
    void Register(Actor? actor, OnlineStatus onlineStatus);

    void OnServiceKickEvent(IServiceEvent serviceEvent);

    /// <summary>Clears the passport token through which the user could rejoin a battle.</summary>
    void ResetPassport(int userId);
}
