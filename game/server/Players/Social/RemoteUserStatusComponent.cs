using System.Globalization;
using System.Net;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Server.Contracts;
using Vek.Cloud.Master;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Players.Social;

/// <summary>Publishes presence to the backend and applies its kick events.</summary>
public sealed class RemoteUserStatusComponent : IUserStatusComponent
{
    private const int VerboseLogLevel = 2;
    private const string LoopbackHost = "127.0.0.1";

    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    public void Register(Actor? actor, OnlineStatus onlineStatus)
    {
        if (actor is { UserId: not 0 })
            Register(GetStatusEvent(actor, onlineStatus));
    }

    public void ResetPassport(int userId)
    {
        var statusEvent = new SetUserStatusEvent();
        var status = statusEvent.UserStatus;
        status.UserId.Value = userId;
        status.OnlineStatusCode.Value = (byte)OnlineStatus.LobbyOnline;
        status.PassportToken.Value = string.Empty;
        status.PassportTimestamp.Value = TimeInfo.GlobalTimestamp;
        _context.SendServiceEvent(statusEvent);
        Log.Info("user status :: passport reset for user id = " + userId);
    }

    [ServiceEventHandler(ServiceEventCode.KickUser)]
    public void OnServiceKickEvent(IServiceEvent serviceEvent)
    {
        var kick = (KickUserEvent)serviceEvent;
        _context.ForEachPeerOf(kick.UserId.Value, peer =>
        {
            if (peer.GetActor()!.SessionId != kick.SessionId.Value)
                return;
            Log.Info($"user status :: kick event applied for user id = {kick.UserId.Value}, session id = {Mask(kick.SessionId)}");
            peer.Disconnect(DisconnectCode.DuplicateUser);
        });
    }

    [RequestHandler(LobbyRequestCode.UpdateUserStatus, IsRateLimited = true)]
    public INetworkResponse? OnUpdateUserStatusRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { } actor)
            return null;

        Log.Info("user status :: update request received from user id = " + actor.UserId);
        var statusEvent = GetStatusEvent(actor, OnlineStatus.Undefined);
        if (((UpdateUserStatusRequest)request).IsPartyDnD is { IsInitialized: true } doNotDisturb)
            statusEvent.UserStatus.IsPartyDnD.Value = doNotDisturb.Value;
        Register(statusEvent);
        return null;
    }

    /// <summary>Returns the host to publish. The wire format holds an IPv4 address only, so a host name is published as loopback.</summary>
    private static string GetHost()
    {
        var host = LobbyApi.ServerHost.Length > 0 ? LobbyApi.ServerHost : BattleApi.ServerHost;
        return IPAddress.TryParse(host, out _) ? host : LoopbackHost;
    }

    private static string Mask(IntParam sessionId) => Secret.Mask(sessionId.ValueOrDefault.ToString(CultureInfo.InvariantCulture));

    private void Register(SetUserStatusEvent statusEvent)
    {
        var status = statusEvent.UserStatus;
        Log.Info(
            $"user status :: status registered for user id = {status.UserId.Value}, session id = {Mask(status.SessionId)}, "
            + $"online status = {status.OnlineStatusCode.Value}",
            VerboseLogLevel);
        _context.SendServiceEvent(statusEvent);
    }

    private SetUserStatusEvent GetStatusEvent(Actor actor, OnlineStatus onlineStatus)
    {
        var statusEvent = new SetUserStatusEvent();
        var status = statusEvent.UserStatus;
        status.UserId.Value = actor.UserId;
        status.OnlineStatusCode.Value = (byte)onlineStatus;
        status.Timestamp.Value = TimeInfo.GlobalTimestamp;
        status.ChannelName.Value = _context.PrivateChannel.Name;
        status.ServerHost.Value = GetHost();
        if (actor.GetProfile() is not { } profile)
            return statusEvent;

        // The session id is what admits the user to a battle, and a battle server knows the name only as a claim: both come from logins.
        status.SessionId.Value = actor.SessionId;
        if (actor.UserName.Length > 0)
            status.Name.Value = actor.UserName;

        var player = profile.Save.Model.PlayerData;
        status.Trophies.Value = player.TotalTrophies;
        status.CurrentVehicleId.Value = player.SelectedVehicle;
        if (profile.GameInventory.Slots.FindVehicleSlot(player.SelectedVehicle) is { } slot)
            status.CurrentVehicleLevel.Value = slot.Level;
        return statusEvent;
    }
}
