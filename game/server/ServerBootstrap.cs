using Grimtread.Model.Messages;
using Grimtread.Server.Backend;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Battle;
using Grimtread.Server.Contracts;
using Grimtread.Server.Hosting;
using Grimtread.Server.Lobby;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Core.Collections;
using Vek.Core.Registry;
using Vek.Network.GameServer;
using Vek.Network.Service;
using Vek.Simulation.Servers;
using Application = Grimtread.Model.Application;

namespace Grimtread.Server;

/// <summary>Wires and starts each kind of server. A missing dependency fails the start at once, with its name.</summary>
public static class ServerBootstrap
{
    private static readonly TimeSpan BusConnectTimeout = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan LastSavesTimeout = TimeSpan.FromSeconds(5);

    private static BrokerEngine Bus => (BrokerEngine)StaticSingleton<IBroker, BrokerEngine>.Instance;

    /// <summary>Loads the game configuration, applies its log level and registers the game's messages. Call it before any start.</summary>
    public static void Prepare()
    {
        GameConfigLoader.Load();
        LogComponent.ApplyLevel();
        RegisterMessages();

        // Every login reads the configuration this way, and a failure there would reset the player's profile.
        var model = new SaveModel();
        model.Validate();
        var entries = new NewerEntries();
        entries.Read(entries.Write(model));
    }

    public static void RegisterMessages()
    {
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthorizationRequest).Assembly);
        ServiceOperationFactory.Init(typeof(ProfileLoadRequest).Assembly);
    }

    /// <summary>Starts the backend's services. Disposing the result finishes what is queued.</summary>
    /// <param name="store">The database. It must outlive the services.</param>
    /// <param name="homeFolder">The base folder for relative paths in the settings.</param>
    /// <param name="serverKey">The key with which servers register with the master server.</param>
    /// <param name="describeBus">Returns the bus settings for a list of channels.</param>
    public static IDisposable StartBackend(
        BackendStore store,
        BackendSettings settings,
        string homeFolder,
        string serverKey,
        Func<IReadOnlyList<IServiceChannel>, BrokerConfig> describeBus)
    {
        var host = new BackendHost(store, settings, homeFolder, serverKey);
        Bus.Start(describeBus(ChannelStorage.BackendChannels));
        return new RunningServer(host.Dispose);
    }

    /// <summary>Starts a lobby or battle server. Disposing the result disconnects the players and waits for their saves.</summary>
    /// <param name="areCheatsEnabled">Lets developers cheat on a battle server.</param>
    /// <param name="describeBus">Returns the bus settings for a list of channels.</param>
    public static IDisposable StartServer(
        ServerApplicationType type, bool areCheatsEnabled, Func<IReadOnlyList<IServiceChannel>, BrokerConfig> describeBus)
    {
        var (name, version) = (Application.Environment.GetDescription(), Application.Version);
        IContextInitializer initializer = type switch
        {
            ServerApplicationType.LobbyServer => new LobbyContextInitializer(name, version),
            ServerApplicationType.BattleServer => new BattleContextInitializer(name, version) { AreCheatsEnabled = areCheatsEnabled },
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Expected a lobby or a battle server."),
        };

        // A server that players can reach before the bus would refuse them. It still starts when the backend is down.
        Bus.Start(describeBus(ChannelStorage.ServerChannels));
        SpinWait.SpinUntil(() => Bus.IsConnected, BusConnectTimeout);
        ServerConfig.MasterServer.Identity.Prepare();
        ApplicationWrapper.StartApplication(type, initializer, name, version);
        return new RunningServer(() =>
        {
            ApplicationWrapper.StopApplication(type);
            ServiceBus.Flush(LastSavesTimeout);
        });
    }

    private sealed class RunningServer(Action stop) : IDisposable
    {
        public void Dispose()
        {
            stop();
            Bus.Dispose();
        }
    }
}
