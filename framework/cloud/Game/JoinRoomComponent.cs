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
/// The entrance of a battle server: brings every player into the room that his passport names, and opens it for the first one. Where the
/// game keeps the lobby's passports and player lists at hand, nobody gets in with anything else.
/// </summary>
/// <param name="createRoom">Makes a room that is not yet initialised.</param>
public sealed class JoinRoomComponent(Func<RoomPassport, ContextStorage, IBattleRoom> createRoom) : IContextComponent
{
    // All entrances of the process: two players with the same new passport must end up in one room.
    private static readonly Lock JoinRoomLock = new();

    private const long RetryDelay = 33;
    private const long LetIn = 0; // in place of the number of a visit

    private readonly Dictionary<IClientPeer, long> _visitors = []; // with the number of the visit, until they are refused or have left
    private BaseContext _context = null!;
    private long _visits;

    public void Init(BaseContext context) => _context = context;

    /// <summary>The answer may take a while, so it is sent from here. Without an error it says that the join is under way.</summary>
    [RequestHandler(RequestCode.Battle.JoinRoom)]
    public INetworkResponse? OnJoinRoomRequest(INetworkRequest request, IClientPeer peer)
    {
        var passport = ((JoinRoomRequest)request).Passport.Value;
        Log.Info($"Join room request received from peerId = {peer.PeerId} passport room = {passport.Hash}");
        Log.Info($"Passport hash = {passport.Hash}: room name = {LogText.Escape(passport.RoomName)}; "
            + $"timestamp = {passport.CreationTimestamp}");
        if (NetworkOperationFactory.CreateResponse(request) is not JoinRoomResponse response || !_visitors.TryAdd(peer, ++_visits))
            return null;

        var visit = new Visit(_visits, peer, passport, response);
        _context.Schedule(() => Answer(visit, ErrorCode.Timeout), NetworkConfig.ResponseTimeout); // whom the game asks may never answer
        if (peer.GetActor() == null || !passport.IsValid)
            Answer(visit, ErrorCode.InvalidPassport);
        else
            CheckPassport(visit);

        return null;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => _visitors.Remove(peer);

    private void CheckPassport(Visit visit)
    {
        if (_context.GetComponent<IPassportStorageComponent>() is not { } storage)
        {
            CheckPlayer(visit);
            return;
        }

        storage.LoadPassport(visit.Passport.Token, stored => _context.Schedule(() =>
        {
            if (stored != null && stored == visit.Passport)
                CheckPlayer(visit with { Passport = stored }); // its options are the lobby's own
            else
                Answer(visit, ErrorCode.InvalidPassport);
        }));
    }

    private void CheckPlayer(Visit visit)
    {
        if (!IsWaiting(visit))
            return; // has left, or has asked anew

        if (_context.GetComponent<IPlayerAdmission>() is not { } admission)
        {
            Enter(visit);
            return;
        }

        admission.Check(visit.Peer.GetActor()!, visit.Passport, isPlayer => _context.Schedule(() =>
        {
            if (isPlayer)
                Enter(visit with { IsProven = true });
            else
                Answer(visit, ErrorCode.InvalidPassport);
        }));
    }

    private void Enter(Visit visit)
    {
        if (!IsWaiting(visit))
            return; // has left, or has asked anew

        if (FindEarlierConnection(visit) is not { } earlier)
        {
            Answer(visit, FindRoom(visit));
            return;
        }

        if (!visit.IsProven)
        {
            Answer(visit, ErrorCode.InvalidPassport);
            return;
        }

        // The player's line broke, and the server has not noticed yet. His place is free when the room has seen him go.
        earlier.Disconnect(DisconnectCode.DuplicateUser);
        _context.Schedule(() => Enter(visit), RetryDelay);
    }

    private bool IsWaiting(Visit visit) => _visitors.GetValueOrDefault(visit.Peer) == visit.Number;

    private void Answer(Visit visit, ErrorCode error)
    {
        if (!IsWaiting(visit))
            return;

        if (error == ErrorCode.None)
        {
            _visitors[visit.Peer] = LetIn;
        }
        else
        {
            _visitors.Remove(visit.Peer);
            visit.Response.Error.Code = error;
        }

        visit.Peer.Send(visit.Response);
    }

    private IClientPeer? FindEarlierConnection(Visit visit)
    {
        var userId = visit.Peer.GetActor()!.UserId;
        return RoomsOf(visit.Passport).SelectMany(room => room.GetAllPeers()).FirstOrDefault(peer => peer.GetActor()?.UserId == userId);
    }

    private IEnumerable<IBattleRoom> RoomsOf(RoomPassport passport) =>
        _context.ContextStorage!.GetContextList<IBattleRoom>().Where(room => room.Passport == passport);

    private ErrorCode FindRoom(Visit visit)
    {
        var hash = visit.Passport.Hash;
        lock (JoinRoomLock)
        {
            foreach (var room in RoomsOf(visit.Passport))
            {
                if (room.CanJoin)
                    return Join(visit, room);

                var found = $"Found existing room for passport = {hash}, but it full";
                if (visit.Passport.InitialOptions.Config.Unique)
                {
                    Log.Info($"{found} ( {room.PeersAmount} ), peer have to disconnect");
                    return ErrorCode.RoomIsFull;
                }

                Log.Info($"{found} ( {room.PeersAmount} ), will be created new");
            }

            if (visit.IsRejoin)
            {
                Log.Error($"Can not rejoin by passport = {hash}, case room not found");
                return ErrorCode.RoomIsClosed;
            }

            return OpenRoom(visit);
        }
    }

    private ErrorCode OpenRoom(Visit visit)
    {
        var storage = _context.ContextStorage!;
        if (storage.GetContextList<IBattleRoom>().Count >= ServerConfig.BattleServer.MaxRooms)
        {
            Log.Error($"Can not open room for passport = {visit.Passport.Hash}, all {ServerConfig.BattleServer.MaxRooms} are in use");
            return ErrorCode.NoSuitableServer;
        }

        var room = createRoom(visit.Passport, storage);
        try
        {
            room.Launch();
        }
        catch (Exception failure)
        {
            Log.Error(failure);
            return ErrorCode.InternalError;
        }

        var error = Join(visit, room);
        if (error != ErrorCode.None)
            room.Terminate(); // nobody else has seen it yet

        return error;
    }

    private static ErrorCode Join(Visit visit, IBattleRoom room)
    {
        room.ReserveSlot(visit.Peer);
        if (room.Join(visit.Peer, null, null))
            return ErrorCode.None;

        room.ReleaseSlot(visit.Peer); // the room has just ended
        return ErrorCode.RoomIsClosed;
    }

    /// <summary>One player at the entrance.</summary>
    private sealed record Visit(long Number, IClientPeer Peer, RoomPassport Passport, JoinRoomResponse Response)
    {
        /// <summary>The player says that he was in the room before: it must exist.</summary>
        public bool IsRejoin { get; init; } = Passport.JoinType == RoomPassport.Type.Rejoin;

        /// <summary>The player is who he says.</summary>
        public bool IsProven { get; init; }
    }
}
