using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Rooms;

/// <summary>What kind of room this is. It begins as the passport says; then the master player may change it.</summary>
public sealed class RoomInfoComponent : IContextComponent
{
    private RoomContext _roomContext = null!;

    public DataTable Filter { get; private set; } = [];

    /// <summary>For the game.</summary>
    public DataTable Properties { get; private set; } = [];

    public RoomConfig Config { get; private set; } = RoomConfig.Default();

    /// <summary>Global milliseconds.</summary>
    public long CreatedTimestamp { get; private set; }

    public void Init(BaseContext context)
    {
        _roomContext = (RoomContext)context;
        CreatedTimestamp = TimeInfo.GlobalTimestamp;
        var options = _roomContext.Passport.InitialOptions;
        Filter = (options.Filter as DataTable)?.Clone() ?? [];
        Properties = (options.Properties as DataTable)?.Clone() ?? [];
        Config = options.Config as RoomConfig ?? RoomConfig.Default();
    }

    public void FillRoomParam(RoomParam roomParam)
    {
        roomParam.Id.Value = _roomContext.RoomId;
        roomParam.Hash.Value = _roomContext.Passport.Hash;
        roomParam.RoomName.Value = _roomContext.Passport.RoomName;
        roomParam.CreatedTimestamp.Value = CreatedTimestamp;
        roomParam.RoomConfig.Value = Config;
        roomParam.Filter.Value = Filter;
        roomParam.Properties.Value = Properties;
    }

    [RequestHandler(RequestCode.Battle.ChangeRoomConfig)]
    public INetworkResponse? OnChangeConfigRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info($"PeerId = {peer.PeerId} requested to change room config");
        return Change(request, peer, "config", info =>
        {
            Config = ((ChangeRoomConfigRequest)request).Config.Value;
            info.RoomConfig.Value = Config;
        });
    }

    [RequestHandler(RequestCode.Battle.ChangeRoomFilter)]
    public INetworkResponse? OnChangeFilterRequest(INetworkRequest request, IClientPeer peer) => Change(request, peer, "filter", info =>
    {
        Filter = ((ChangeRoomFilterRequest)request).Filter.Value;
        info.Filter.Value = Filter;
    });

    /// <summary>New properties join the old ones; no properties at all clear them.</summary>
    [RequestHandler(RequestCode.Battle.ChangeRoomProperties)]
    public INetworkResponse? OnChangePropertiesRequest(INetworkRequest request, IClientPeer peer) =>
        Change(request, peer, "properties", info =>
        {
            var changes = ((ChangeRoomPropertiesRequest)request).Properties.Value;
            var properties = changes.Count > 0 ? Properties.Clone() : [];
            properties.Merge(changes);
            info.Properties.Value = properties;
            Check(info.Properties);
            Properties = properties;
        });

    /// <summary>Whoever joins is told all of them in one message, beside much else.</summary>
    private static void Check(DataTableParam properties)
    {
        var writer = DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize / 2);
        properties.Write(writer);
        if (writer.HasOverflowed)
            throw new InvalidOperationException("The properties of a room must fit half a message.");
    }

    /// <summary>Lets the master change one thing and tells everybody.</summary>
    private INetworkResponse? Change(INetworkRequest request, IClientPeer peer, string what, Action<RoomParam> change)
    {
        if (_roomContext.MasterPlayerComponent.IsPeerMaster(peer))
        {
            var news = NetworkPool.GetOperation<RoomInfoChangedEvent>();
            news.Param.Id.Value = _roomContext.RoomId;
            change(news.Param);
            _roomContext.Broadcast(news);
        }
        else
        {
            peer.SendError(Cloud.ErrorCode.NotMaster);
            Log.Info($"Can not change room {what} case peerId = {peer.PeerId} not a master");
        }

        return NetworkOperationFactory.CreateResponse(request);
    }
}
