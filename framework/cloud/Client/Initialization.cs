using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.Inventory;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Client.TimeSync;
using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Network.Client;

namespace Vek.Cloud.Client;

/// <summary>The start-up sequence behind <see cref="CloudEngine.Init"/>.</summary>
internal static class Initialization
{
    public static void Init(Action? startHook, Action? registerManagers)
    {
        ParamRegistrator.Register();
        startHook?.Invoke();

        // A host without the game engine may have brought its own scheduler and network engine.
        var context = GlobalContext.Instance;
        if (!context.Exist<TimingManager>())
            context.Add<TimingManager>();
        if (!context.Exist<BaseNetworkEngine>())
            context.Add<BaseNetworkEngine>();

        // The managers subscribe in their constructors, so they receive status changes and events in this order.
        context.Add<CallbackManager>();
        context.Add<CloudEvents>();
        context.Add<RoomManager>();
        context.Add<GroupManager>();
        context.Add<Hero>();
        context.Add<InventoryManager>();
        context.Add<ServerErrorObserver>();
        context.Add<LobbyServerManager>();
        context.Add<GameServerManager>();
        context.Add<PlayerStorage>();
        context.Add<PingManager>();
        context.Add<TimeManager>();
        context.Add<CloudEngine>();
        NetworkEngine.Instance.Init(typeof(CloudEngine).Assembly, isInternetAvailable: null);

        registerManagers?.Invoke();
    }
}
