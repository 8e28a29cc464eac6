/*
 * Changes a player's name on the live actor and in the save, then tells the handlers that other
 * components registered through NameChangedHandlerAttribute. The request is answered synchronously
 * with the outcome of TryRename.
 */
using Grimtread.Model.Accounts;
using Grimtread.Model.Messages;
using Grimtread.Server.Players;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Lobby.Accounts;

/// <summary>Renames players.</summary>
public sealed class ChangePlayersPropertiesComponent : IContextComponent
{
    /// <summary>
    /// Combines the registered handlers into one delegate; it stays null while there are none,
    /// hence the null-conditional call.
    /// </summary>
    private Action<IClientPeer>? _onNameChanged;

    public void Init(BaseContext context)
    {
    }

    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
    [
        CustomHandlerDispatcher.HandlerInfo.Create<NameChangedHandlerAttribute, Action<IClientPeer>>(handler => _onNameChanged += handler),
    ];

    [RequestHandler(LobbyRequestCode.ChangePlayersProperties, IsRateLimited = true)]
    public INetworkResponse OnChangePlayersPropertiesRequest(INetworkRequest request, IClientPeer peer) =>
        request.CreateSuccessResponse<ChangePlayersPropertiesResponse>(TryRename(peer, ((ChangePlayersPropertiesRequest)request).Name));

    private bool TryRename(IClientPeer peer, StringParam nameParam)
    {
        if (peer.GetProfile() is not { } profile)
        {
            Log.Error("Can not find custom player for userId = " + peer.GetActor()?.UserId);
            return false;
        }

        // A request without a name succeeds and changes nothing, and the handlers are not called.
        if (!nameParam.IsInitialized)
            return true;

        // The name goes into every battle message, the log and a database column.
        var name = nameParam.Value;
        // Checked before either copy changes, so a rejected name leaves no partial rename.
        if (!PlayerName.IsAllowed(name))
            return false;

        profile.Actor.ChangeName(name);
        profile.Save.ChangeName(name);
        // Comes after both changes, so that handlers reading the actor or the save see the new
        // name.
        _onNameChanged?.Invoke(peer);
        return true;
    }
}
