using Vek.Cloud;
using Vek.Cloud.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.Server;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Rooms;

/// <summary>
/// The context of one battle. Components handle joins and leaves in declaration order, so that, for example, the master player is
/// re-elected before bots are reassigned.
/// </summary>
public sealed class RoomContext(RoomPassport passport, ContextStorage contextStorage) : BaseContext(contextStorage), IBattleRoom
{
    private static int _roomCounter;

    private readonly PeerSlots _slots = new();

    /// <summary>ID that is unique within the process, starting at 1.</summary>
    public int RoomId { get; } = Interlocked.Increment(ref _roomCounter);

    public RoomPassport Passport { get; } = passport;

    public TimeSyncComponent TimeSyncComponent { get; } = new();

    public KickOutComponent KickOutComponent { get; } = new(CloudConfig.Common.KickOutBattleTimeout);

    public RoomInfoComponent InfoComponent { get; } = new();

    public RoomPlayersComponent PlayersComponent { get; } = new();

    public PlayerInfoComponent PlayerInfoComponent { get; } = new();

    public MasterPlayerComponent MasterPlayerComponent { get; } = new();

    public GameWorldComponent GameWorldComponent { get; } = new();

    public OwnerComponent OwnerComponent { get; } = new();

    public CharacterComponent CharacterComponent { get; } = new();

    public AmmoComponent AmmoComponent { get; } = new();

    public BotComponent BotComponent { get; } = new();

    public ConfigComponent ConfigComponent { get; } = new();

    public bool CanJoin
    {
        get
        {
            var max = InfoComponent.Config.MaxPlayers;
            var (here, arriving) = _slots.CountPeers();
            Log.Info($"Room can join info: peers = {here}; reserved = {arriving}; max = {max}");
            return here + arriving < Math.Min(max, CloudConfig.Room.MaxPlayersLimit);
        }
    }

    public IReadOnlyList<IClientPeer> GetAllPeers() => _slots.GetPeers();

    public void ReserveSlot(IClientPeer peer) => _slots.Reserve(peer);

    public void ReleaseSlot(IClientPeer peer) => _slots.Release(peer);

    /// <summary>Checks whether a character belongs to the peer's player or to a bot that its client runs.</summary>
    public bool IsControlledBy(IClientPeer peer, Character character) => IsControlledBy(peer, character.OwnerId);

    /// <summary>Checks whether an owner is the peer's player or a bot that its client runs.</summary>
    public bool IsControlledBy(IClientPeer peer, byte ownerId) =>
        OwnerComponent.GetPeer(ownerId) == peer || BotComponent.GetMaster(ownerId) == peer;

    /// <summary>Terminates the room.</summary>
    public void Destroy()
    {
        Log.Info($"Room id = {RoomId} passport hash = {Passport.Hash} terminated");
        Terminate();
    }

    [OnPeerJoinedHandler]
    internal void OnJoined(IClientPeer peer, object[]? data) => _slots.Take(peer);

    [OnPeerLeftHandler]
    internal void OnLeft(IClientPeer peer) => _slots.Release(peer);
}
