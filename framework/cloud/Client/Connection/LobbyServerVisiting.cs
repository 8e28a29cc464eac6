/*
 * Waits on a live connection for a usable room passport, which can come by two routes: the lobby's
 * room join message or a locally raised event. Both routes end in TakePassport, which fills the
 * one field that Run polls. Once it is set, Run gives the passport to GameServerManager and then
 * completes with the address to connect to.
 */
using System.Collections;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Rooms;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;

namespace Vek.Cloud.Client.Connection;

/// <summary>Stays on the lobby server until a valid room passport arrives, and completes with that passport's battle server.</summary>
internal sealed class LobbyServerVisiting : ConnectionEpisode
{
    private RoomPassport? _roomPassport;

    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        if (!RequireConnection())
            yield break;

        ObserveDisconnect(code => FailDisconnected(code, $"{ConnectionLostError} {code}"));
        Observe<RoomJoinEvent>(OnRoomJoinEvent);
        Keep(new EventObserver<RoomPassportReceivedEvent>(OnPassportReceived));

        // An invalid passport leaves the field null, so the wait simply goes on until a later one
        // passes the check.
        while (_roomPassport == null)
            yield return new YieldWaitForMilliseconds(PollIntervalMs);

        var passport = _roomPassport;
        GameServerManager.Instance.OnRoomPassportReceived(passport);

        // The passport decides the transport; host and port are passed on in both cases.
        var protocol = passport.IsOfflineMode ? ConnectionProtocol.Offline : ConnectionProtocol.Udp;
        ProcessComplete(new ConnectServerArgument(new ConnectionConfig(passport.Host, passport.PortUdp, protocol)));
    }

    private void OnRoomJoinEvent(RoomJoinEvent e)
    {
        Log.Info("Room join event received");
        if (e.Passport.IsInitialized)
            TakePassport(e.Passport.Value);
    }

    private void OnPassportReceived(RoomPassportReceivedEvent e) => TakePassport(e.Passport);

    private void TakePassport(RoomPassport? passport)
    {
        if (passport == null)
            return;

        // A later valid passport overwrites an earlier one until the poll picks it up.
        if (passport.IsValid)
        {
            _roomPassport = passport;
            return;
        }

        Log.Error($"Received passport is not valid ( name = {passport.RoomName}; timestamp = {passport.CreationTimestamp}; "
            + $"server = {passport.Host} )");
    }
}
