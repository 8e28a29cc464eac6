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

/// <summary>The room's config, filter and properties. Initialized from the passport; the master player can change them.</summary>
public sealed class RoomInfoComponent : IContextComponent
{
    private RoomContext _roomContext = null!;

    /// <summary>Refuses changes from the master player too, who could otherwise close the room to the others.</summary>
    public bool IsLocked { get; set; }

    public DataTable Filter { get; private set; } = [];

    /// <summary>Game-specific room data.</summary>
    public DataTable Properties { get; private set; } = [];

    public RoomConfig Config { get; private set; } = RoomConfig.Default();

    /// <summary>Creation time as a global timestamp in milliseconds.</summary>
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

    /// <summary>Merges new properties into the existing ones. An empty table clears them.</summary>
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

    /// <summary>Throws if the properties are too large: a joining player receives them in one message with other data.</summary>
    private static void Check(DataTableParam properties)
    {
        var writer = DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize / 2);
        properties.Write(writer);
        if (writer.HasOverflowed)
            throw new InvalidOperationException("The properties of a room must fit half a message.");
    }

    /// <summary>Applies and broadcasts a change if the peer is the master, and otherwise sends it an error.</summary>
    private INetworkResponse? Change(INetworkRequest request, IClientPeer peer, string what, Action<RoomParam> change)
    {
        if (!IsLocked && _roomContext.MasterPlayerComponent.IsPeerMaster(peer))
        {
            var notification = NetworkPool.GetOperation<RoomInfoChangedEvent>();
            notification.Param.Id.Value = _roomContext.RoomId;
            change(notification.Param);
            _roomContext.Broadcast(notification);
        }
        else
        {
            peer.SendError(Cloud.ErrorCode.NotMaster);
            Log.Info($"Can not change room {what} case peerId = {peer.PeerId} not a master");
        }

        return NetworkOperationFactory.CreateResponse(request);
    }
}
