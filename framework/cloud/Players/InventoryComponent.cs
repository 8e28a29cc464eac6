/*
 * Sends inventory values to clients and takes in the values they set. SyncData queues a peer and
 * starts a timer whose callback serves the queue, UpdateCheckSync periodically looks for changes
 * in every peer's inventory, and InstantSyncData skips the queue. These paths meet in
 * SendSyncEvent, which passes over suspended inventories, copies the values into events and marks
 * the items as synced. Init must run first, because it sets the context and the timer.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Players;

/// <summary>Replicates inventories to their clients and applies the changes that clients are allowed to make.</summary>
public sealed class InventoryComponent : IContextComponent
{
    // The item count is serialized as one byte.
    private const int MaxItems = byte.MaxValue;

    /// <summary>
    /// A peer can be in both sets. The full sync then wins, and one send clears both entries.
    /// </summary>
    private readonly HashSet<IClientPeer> _regularSyncPeers = [];
    private readonly HashSet<IClientPeer> _fullSyncPeers = [];
    /// <summary>
    /// Shared by all Copy calls, each of which resets it, so they must not overlap.
    /// </summary>
    private readonly IWriter _snapshotWriter = DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize);
    private BaseContext? _context;
    private DemandTimer? _sending;

    public void Init(BaseContext context)
    {
        _context = context;
        _sending = context.CreateTimer(ServerConfig.Inventory.SendSyncPeriodTimestamp, UpdateSendSync);
    }

    /// <summary>
    /// The actor must have a peer. Inventory meets this by finding the component through that peer.
    /// Repeated calls before a send add the peer once, so their changes go out together.
    /// </summary>
    public void SyncData(Actor actor, bool fullSync)
    {
        (fullSync ? _fullSyncPeers : _regularSyncPeers).Add(actor.Peer!);
        _sending!.Start();
    }

    public void InstantSyncData(Actor actor, bool fullSync) => SendSyncEvent(actor, fullSync);

    [RequestHandler(RequestCode.InventorySync)]
    public INetworkResponse? OnSyncRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetActor() is { } actor)
        {
            // When the value differs, InventoryItem also sets HasChanges, so an accepted value is
            // sent back to the client with a later sync.
            foreach (var (itemId, value) in ((InventorySyncRequest)request).Items.Params)
                actor.Inventory.SetItemValue(itemId.Value, value.Value!);
        }

        return NetworkOperationFactory.CreateResponse(request);
    }

    [RequestHandler(RequestCode.InventorySetup)]
    public INetworkResponse? OnSetupRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetActor() is { } actor)
            actor.Inventory.IsSuspended = ((InventorySetupRequest)request).IsInventorySuspended.Value;

        return null;
    }

    /// <summary>
    /// Needed for items without InstantSync, whose setter only marks them as changed. If this pass
    /// sends a queued peer's changes first, its queued regular sync finds nothing left and sends no
    /// event.
    /// </summary>
    [UpdateHandler(ServerConfig.Inventory.CheckSyncPeriodTimestamp)]
    public void UpdateCheckSync() => _context!.ForEachPeer(peer =>
    {
        if (peer.GetActor() is { } actor)
            SendSyncEvent(actor, false);
    });

    /// <summary>
    /// ForEachPeer no longer reaches a departed peer, so an entry left behind would keep the queue
    /// from ever becoming empty.
    /// </summary>
    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => Remove(peer);

    /// <summary>Sends the queued changes. Returns whether some stay queued.</summary>
    private bool UpdateSendSync()
    {
        _context!.ForEachPeer(SendQueued);
        return _regularSyncPeers.Count + _fullSyncPeers.Count > 0;
    }

    private void SendQueued(IClientPeer peer)
    {
        if (peer.GetActor() is not { Inventory.IsSuspended: false } actor)
            return; // stays queued until the client resumes updates

        var isFull = _fullSyncPeers.Contains(peer);
        if (!isFull && !_regularSyncPeers.Contains(peer))
            return;

        SendSyncEvent(actor, isFull);
        Remove(peer);
    }

    private void Remove(IClientPeer peer)
    {
        _regularSyncPeers.Remove(peer);
        _fullSyncPeers.Remove(peer);
    }

    private void SendSyncEvent(Actor actor, bool fullSync)
    {
        // Returns before OnSync, so the items keep HasChanges and go out after the client resumes
        // updates.
        if (actor.Inventory.IsSuspended)
            return;

        // A full sync of 600 items, for example, is sent as three events of 255, 255 and 90 items.
        var items = actor.Inventory.Items.Values.Where(item => fullSync || item.HasChanges).ToArray();
        foreach (var part in items.Chunk(MaxItems))
            SendSyncEvent(actor, part);

        // An empty inventory yields no chunks, so a full sync sends one empty event here, while a
        // regular sync without changes sends nothing.
        if (fullSync && items.Length == 0)
            SendSyncEvent(actor, items);
    }

    private void SendSyncEvent(Actor actor, IInventoryItem[] items)
    {
        var sync = NetworkPool.GetOperation<InventorySyncEvent>();
        foreach (var item in items)
        {
            try
            {
                // Copy runs before Add, so a value that fails leaves no partial entry and the
                // other items are still sent.
                sync.Items.Add(new ShortParam { Value = item.ItemId }, Copy(item.Value!));
            }
            catch (Exception exception)
            {
                Log.Error($"Exception during SendSyncEvent lastItemId ={item.ItemId}; {exception}");
            }
        }

        actor.Peer!.Send(sync);
        foreach (var item in items)
            item.OnSync(); // an item that failed to serialize also waits for its next change
    }

    /// <summary>Takes a snapshot of a value, because a mutable one such as a list may change before the message is serialized.</summary>
    private UniversalParam Copy(object value)
    {
        var param = new UniversalParam(false) { Value = value };
        // Boxing has already copied a value type and a string is immutable, so neither needs the
        // round trip through the writer.
        if (value is ValueType or string)
            return param;

        _snapshotWriter.Reset();
        param.Write(_snapshotWriter);
        // SendSyncEvent catches this for each item, so an oversized value is logged and left out
        // of the event.
        if (_snapshotWriter.HasOverflowed)
            throw new InvalidOperationException("The value does not fit a message.");

        var copy = new UniversalParam(false);
        copy.Read(DataReader.GetBinaryReader(_snapshotWriter.Data!));
        return copy;
    }
}

/// <summary>Ignores inventory sync requests in contexts that have no inventory.</summary>
public sealed class DummyInventoryComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    /// <summary>
    /// Unlike the handler in InventoryComponent, this one applies no values and gives the client no
    /// response.
    /// </summary>
    [RequestHandler(RequestCode.InventorySync)]
    public INetworkResponse? OnSyncRequest(INetworkRequest request, IClientPeer peer) => null;
}
