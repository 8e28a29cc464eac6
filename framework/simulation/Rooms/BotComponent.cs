using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Simulation.Messages;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Rooms;

/// <summary>
/// Keeps a bot for every owner whom no player drives. Bots are played by a client, the one of the room's master player, and stay with it as
/// long as it is here.
/// </summary>
public sealed class BotComponent : IContextComponent
{
    private const int CheckPeriod = 500;

    private readonly List<Bot> _bots = [];
    private RoomContext _roomContext = null!;
    private bool _hasChanges = true;

    /// <summary>The game may install its own.</summary>
    public BotFactory BotFactory { get; set; } = new BotDefaultFactory();

    public void Init(BaseContext context)
    {
        _roomContext = (RoomContext)context;
        _roomContext.BotsAmountHandler = () => _bots.Count;
    }

    /// <summary>The bot gets its master with the room's next turn: until then a player who leaves may still be the master.</summary>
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

    public void DestroyBot(Owner owner) => _hasChanges |= _bots.RemoveAll(bot => bot.ControlledOwner == owner) > 0;

    /// <summary>Whose client plays the bot of this owner; none when it has no bot, or no one is there to play it.</summary>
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
