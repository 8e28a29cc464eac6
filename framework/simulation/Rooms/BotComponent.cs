using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Simulation.Messages;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Rooms;

/// <summary>
/// Keeps the bots of owners that have no player. Each bot runs on the client of the room's master player, and stays there until that client
/// leaves or the game moves the bots.
/// </summary>
public sealed class BotComponent : IContextComponent
{
    private const int CheckPeriod = 500;

    private readonly List<Bot> _bots = [];
    private RoomContext _roomContext = null!;
    private bool _hasChanges = true;

    /// <summary>The bot factory, which the game may replace.</summary>
    public BotFactory BotFactory { get; set; } = new BotDefaultFactory();

    public void Init(BaseContext context)
    {
        _roomContext = (RoomContext)context;
        _roomContext.BotsAmountHandler = () => _bots.Count;
    }

    /// <summary>
    /// Creates a bot for an owner. Its master is assigned later on the fiber, because a leaving player may still be the master now.
    /// </summary>
    public void CreateBot(Owner? owner)
    {
        if (owner == null)
        {
            Log.Error("bot component :: cannot create bot for null owner");
            return;
        }

        if (_bots.Exists(bot => bot.ControlledOwner == owner))
        {
            Log.Error("bot component :: will not create bot, because the owner already has it");
            return;
        }

        var bot = BotFactory.Create();
        bot.ControlledOwner = owner;
        _bots.Add(bot);
        _roomContext.Schedule(ReassignBotsWithoutOwner);
    }

    /// <summary>Moves all bots to the client of the current master player.</summary>
    public void MoveBotsToMaster()
    {
        var master = _roomContext.MasterPlayerComponent.Master?.Peer;
        foreach (var bot in _bots)
        {
            _hasChanges |= bot.Master != master;
            bot.Master = master;
        }
    }

    public void DestroyBot(Owner owner) => _hasChanges |= _bots.RemoveAll(bot => bot.ControlledOwner == owner) > 0;

    /// <summary>Returns the peer that runs an owner's bot, or null if there is no bot or no peer to run it.</summary>
    public IClientPeer? GetMaster(byte ownerId)
    {
        foreach (var bot in _bots)
        {
            if (bot.ControlledOwner.OwnerId == ownerId)
                return bot.Master;
        }

        return null;
    }

    [OnPeerJoinedHandler]
    public void OnPeerJoin(IClientPeer peer, object[]? data) => _roomContext.Schedule(ReassignBotsWithoutOwner);

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        foreach (var bot in _bots)
        {
            if (bot.Master == peer)
                bot.Master = null;
        }

        ReassignBotsWithoutOwner();
    }

    [UpdateHandler(CheckPeriod)]
    public void CheckChanges()
    {
        if (!_hasChanges)
            return;

        _roomContext.ForEachPeer(SendBotInfoEvent);
        _hasChanges = false;
    }

    private void ReassignBotsWithoutOwner()
    {
        var master = _roomContext.MasterPlayerComponent.Master?.Peer;
        foreach (var bot in _bots)
            bot.Master ??= master;

        _hasChanges = true;
    }

    private void SendBotInfoEvent(IClientPeer peer)
    {
        var info = NetworkPool.GetOperation<BotInfoEvent>();
        foreach (var bot in _bots)
        {
            if (bot.Master != peer)
                continue;

            var param = NetworkPool.GetParam<BotInfoParam>();
            param.OwnerId.Value = bot.ControlledOwner.OwnerId;
            info.Bots.Add(param);
        }

        peer.Send(info);
    }
}
