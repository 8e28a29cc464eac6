using Vek.Cloud.Master;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Game;

/// <summary>
/// Puts players who arrive on a battle server into the room named by their passport, creating it for the first. If the context has a
/// passport storage or an admission component, players are verified against the lobby's records.
/// </summary>
/// <param name="createRoom">Creates an uninitialized room.</param>
public sealed class JoinRoomComponent(Func<RoomPassport, ContextStorage, IBattleRoom> createRoom) : IContextComponent
{
    // Static, so that two players with the same new passport end up in one room even through different contexts.
    private static readonly Lock JoinRoomLock = new();

    private const long RetryDelay = 33;
    private const long Admitted = 0; // replaces the attempt number once a peer is admitted

    private readonly Dictionary<IClientPeer, long> _attemptByPeer = []; // until the peer is rejected or leaves
    private BaseContext _context = null!;
    private long _lastAttempt;

    public void Init(BaseContext context) => _context = context;

    /// <summary>Gives the client time to send its request.</summary>
    [AuthHandler]
    public void OnAuthenticated(IClientPeer peer) => peer.EntryDeadline?.Restart();

    /// <summary>
    /// Handles a join request and sends the response asynchronously. A response without an error means that the join has started.
    /// </summary>
    [RequestHandler(RequestCode.Battle.JoinRoom, IsRateLimited = true)]
    public INetworkResponse? OnJoinRoomRequest(INetworkRequest request, IClientPeer peer)
    {
        var passport = ((JoinRoomRequest)request).Passport.Value;
        Log.Info($"Join room request received from peerId = {peer.PeerId} passport room = {passport.Hash}");
        Log.Info($"Passport hash = {passport.Hash}: room name = {LogText.Escape(passport.RoomName)}; "
            + $"timestamp = {passport.CreationTimestamp}");
        if (NetworkOperationFactory.CreateResponse(request) is not JoinRoomResponse response
            || !_attemptByPeer.TryAdd(peer, ++_lastAttempt))
            return null;

        peer.EntryDeadline?.Suspend();
        var attempt = new JoinAttempt(_lastAttempt, peer, passport, response);
        _context.Schedule(() => Respond(attempt, ErrorCode.Timeout), NetworkConfig.ResponseTimeout); // the game's check may never call back
        if (peer.GetActor() == null || !passport.IsValid)
            Respond(attempt, ErrorCode.InvalidPassport);
        else
            CheckPassport(attempt);

        return null;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => _attemptByPeer.Remove(peer);

    private void CheckPassport(JoinAttempt attempt)
    {
        if (_context.GetComponent<IPassportStorageComponent>() is not { } storage)
        {
            CheckPlayer(attempt);
            return;
        }

        storage.LoadPassport(attempt.Passport.Token, stored => _context.Schedule(() =>
        {
            if (stored != null && stored == attempt.Passport)
                CheckPlayer(attempt with { Passport = stored }); // use the lobby's options, not the client's
            else
                Respond(attempt, ErrorCode.InvalidPassport);
        }));
    }

    private void CheckPlayer(JoinAttempt attempt)
    {
        if (!IsWaiting(attempt))
            return; // the peer left or sent a newer request

        if (_context.GetComponent<IPlayerAdmission>() is not { } admission)
        {
            Enter(attempt);
            return;
        }

        admission.Check(attempt.Peer.GetActor()!, attempt.Passport, isPlayer => _context.Schedule(() =>
        {
            if (isPlayer)
                Enter(attempt with { IsVerified = true });
            else
                Respond(attempt, ErrorCode.InvalidPassport);
        }));
    }

    private void Enter(JoinAttempt attempt)
    {
        if (!IsWaiting(attempt))
            return; // the peer left or sent a newer request

        if (FindEarlierConnection(attempt) is not { } earlier)
        {
            Respond(attempt, FindRoom(attempt));
            return;
        }

        if (!attempt.IsVerified)
        {
            Respond(attempt, ErrorCode.InvalidPassport);
            return;
        }

        // The player's old connection is dead but hasn't timed out yet. Retry until the room has freed its slot.
        earlier.Disconnect(DisconnectCode.DuplicateUser);
        _context.Schedule(() => Enter(attempt), RetryDelay);
    }

    private bool IsWaiting(JoinAttempt attempt) => _attemptByPeer.GetValueOrDefault(attempt.Peer) == attempt.Number;

    private void Respond(JoinAttempt attempt, ErrorCode error)
    {
        if (!IsWaiting(attempt))
            return;

        if (error == ErrorCode.None)
        {
            _attemptByPeer[attempt.Peer] = Admitted;
            attempt.Peer.SetReady();
        }
        else
        {
            _attemptByPeer.Remove(attempt.Peer);
            attempt.Response.Error.Code = error;
        }

        attempt.Peer.Send(attempt.Response);
        attempt.Peer.EntryDeadline?.Resume(); // may disconnect the client at once
    }

    private IClientPeer? FindEarlierConnection(JoinAttempt attempt)
    {
        var userId = attempt.Peer.GetActor()!.UserId;
        return RoomsOf(attempt.Passport).SelectMany(room => room.GetAllPeers()).FirstOrDefault(peer => peer.GetActor()?.UserId == userId);
    }

    private IEnumerable<IBattleRoom> RoomsOf(RoomPassport passport) =>
        _context.ContextStorage!.GetContextList<IBattleRoom>().Where(room => room.Passport == passport);

    private ErrorCode FindRoom(JoinAttempt attempt)
    {
        var hash = attempt.Passport.Hash;
        lock (JoinRoomLock)
        {
            foreach (var room in RoomsOf(attempt.Passport))
            {
                if (room.CanJoin)
                    return Join(attempt, room);

                var found = $"Found existing room for passport = {hash}, but it full";
                if (attempt.Passport.InitialOptions.Config.Unique)
                {
                    Log.Info($"{found} ( {room.PeersAmount} ), peer have to disconnect");
                    return ErrorCode.RoomIsFull;
                }

                Log.Info($"{found} ( {room.PeersAmount} ), will be created new");
            }

            if (attempt.IsRejoin)
            {
                Log.Error($"Can not rejoin by passport = {hash}, case room not found");
                return ErrorCode.RoomIsClosed;
            }

            return OpenRoom(attempt);
        }
    }

    private ErrorCode OpenRoom(JoinAttempt attempt)
    {
        // Otherwise a player could fight the same battle on two servers, and the result that is stored first counts.
        if (!BattleApi.IsOwnAddress(attempt.Passport.Host, attempt.Passport.PortUdp))
        {
            Log.Info($"Can not open room for passport = {attempt.Passport.Hash}, it is for another battle server");
            return ErrorCode.InvalidPassport;
        }

        var storage = _context.ContextStorage!;
        if (storage.GetContextList<IBattleRoom>().Count >= ServerConfig.BattleServer.MaxRooms)
        {
            Log.Error($"Can not open room for passport = {attempt.Passport.Hash}, all {ServerConfig.BattleServer.MaxRooms} are in use");
            return ErrorCode.NoSuitableServer;
        }

        var room = createRoom(attempt.Passport, storage);
        try
        {
            room.Launch();
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            return ErrorCode.InternalError;
        }

        var error = Join(attempt, room);
        if (error != ErrorCode.None)
            room.Terminate(); // no other peer has joined it yet

        return error;
    }

    private static ErrorCode Join(JoinAttempt attempt, IBattleRoom room)
    {
        room.ReserveSlot(attempt.Peer);
        if (room.Join(attempt.Peer, null, null))
            return ErrorCode.None;

        room.ReleaseSlot(attempt.Peer); // the room has just ended
        return ErrorCode.RoomIsClosed;
    }

    /// <summary>One player's pending join request.</summary>
    private sealed record JoinAttempt(long Number, IClientPeer Peer, RoomPassport Passport, JoinRoomResponse Response)
    {
        /// <summary>True if the player is rejoining, in which case the room must already exist.</summary>
        public bool IsRejoin { get; init; } = Passport.JoinType == RoomPassport.Type.Rejoin;

        /// <summary>True if the player's identity has been verified.</summary>
        public bool IsVerified { get; init; }
    }
}
