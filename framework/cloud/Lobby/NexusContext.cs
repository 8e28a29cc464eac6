using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;

namespace Vek.Cloud.Lobby;

/// <summary>The lobby's main context, where players authenticate and stay between battles.</summary>
public sealed class NexusContext : BaseContext, INexusContext
{
    public NexusContext(ContextStorage storage)
        : base(storage) => Log.Info("lobby nexus :: created");

    public AuthComponent AuthComponent { get; } = new();

    public RoomJoiningComponent RoomJoiningComponent { get; } = new();

    public GroupJoiningComponent GroupJoiningComponent { get; } = new();

    public TimeSyncComponent TimeSyncComponent { get; } = new();

    public KickOutComponent KickOutComponent { get; } = new(CloudConfig.Common.KickOutLobbyTimeout);

    public InventoryComponent InventoryComponent { get; } = new();
}
