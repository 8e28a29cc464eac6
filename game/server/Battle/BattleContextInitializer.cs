/*
 * Chooses and adds the components of each context that a battle server creates.
 * InitializeContextStorage registers the message types, and InitializeContext then equips one
 * context according to its kind. The offline host decides the variant: with one, rooms get offline
 * storages and the nexus gets nothing; without one, the storages talk to the backend. Rooms take
 * the most work, since their components share instances and their world is configured after the
 * components are added.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Validation;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Admission;
using Grimtread.Server.Battle.Modes;
using Grimtread.Server.Battle.Modes.Waves;
using Grimtread.Server.Battle.Offline;
using Grimtread.Server.Battle.Relays;
using Grimtread.Server.Battle.Results;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Grimtread.Server.Hosting;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle;

/// <summary>Fills the contexts of a battle server with the game's components.</summary>
/// <param name="offlineHost">The client that runs the server in its process; null on a real battle server.</param>
public sealed class BattleContextInitializer(string serverName, int version, IOfflineBattleHost? offlineHost = null) : IContextInitializer
{
    public string ServerName => serverName;

    public int Version => version;

    /// <summary>
    /// The presence of a host is the only switch between the two modes.
    /// </summary>
    public bool IsOfflineMode => offlineHost != null;

    /// <summary>Whether developers may cheat on a real battle server. Off by default; other players can never cheat.</summary>
    public bool AreCheatsEnabled { get; init; }

    public void InitializeContextStorage(ContextStorage storage)
    {
        // Registers the message parameters, then the network operations of the assembly that
        // contains BattleStartEvent. The event only serves to find that assembly.
        Model.Messages.ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(BattleStartEvent).Assembly);
    }

    public void InitializeContext(BaseContext context)
    {
        // An offline nexus context fails the guard and matches no other case, so it is left
        // without custom components, as is a context of any other kind.
        switch (context)
        {
            case NexusContext when !IsOfflineMode:
                AddComponents(context, CreateNexusComponents());
                break;

            case RoomContext room:
                AssembleRoom(room);
                break;

            case TechContext:
                AddComponents(context, CreateTechComponents());
                break;
        }
    }

    private static void AddComponents(BaseContext context, IEnumerable<IContextComponent> components)
    {
        // Adds the components one by one in the given order, which the lists below rely on.
        foreach (var component in components)
            context.AddCustomComponent(component);
    }

    /// <summary>
    /// PlayerAdmissionComponent looks up the configuration storage and the presence component in
    /// its Init, so both have to stand before it.
    /// </summary>
    private static IContextComponent[] CreateNexusComponents() =>
    [
        new RemoteBattleConfigurationStorageComponent(),
        new RemoteBattleResultStorageComponent(),
        new RemotePassportStorageComponent(),
        new RemoteUserStatusComponent(),
        new RemotePresenceComponent(),
        new PlayerAdmissionComponent(),
        new SupportOfflineModeComponent(),
        new BattleFinishedAnalyticComponent(),
    ];

    /// <summary>
    /// Services of a room on a real server. Presence and admission are absent because they belong
    /// to the nexus, where players are checked.
    /// </summary>
    private static IContextComponent[] CreateOnlineRoomServices() =>
    [
        new RemoteBattleConfigurationStorageComponent(),
        new RemoteBattleResultStorageComponent(),
        new RemotePassportStorageComponent(),
        new RemoteUserStatusComponent(),
        new PartyComponent(),
        new FriendsComponent(),
        new BattleFinishedAnalyticComponent(),
    ];

    /// <summary>
    /// Counterparts of the first four online services. Results and passports go through the host;
    /// party, friends and the finish analytics have no offline version here.
    /// </summary>
    private static IContextComponent[] CreateOfflineRoomServices(IOfflineBattleHost host) =>
    [
        new OfflineBattleConfigurationStorageComponent(),
        new OfflineBattleResultStorageComponent(host),
        new OfflinePassportStorageComponent(host),
        new OfflineUserStatusComponent(),
    ];

    /// <summary>
    /// These settings are shared by the whole process, not kept per room. Each new room writes them
    /// again, so a changed configuration also reaches rooms that are already running.
    /// </summary>
    private static void ApplyNetworkTuning(GameConfigModel.SynchronizationModel synchronization)
    {
        GameConfig.Network.TrustBehaviour.MaxPing = synchronization.TrustMaxPing;
        GameConfig.Network.TrustBehaviour.MinPing = synchronization.TrustMinPing;
        GameConfig.Network.Extrapolation.ShootTime = synchronization.ServerShootExtrapolationTime;
    }

    /// <summary>
    /// Offline, the server runs inside the client's process and gets only the game configuration,
    /// without the health and log components.
    /// </summary>
    private IContextComponent[] CreateTechComponents() =>
        IsOfflineMode ? [new GameConfigComponent()] : [new GameConfigComponent(), new HealthComponent(), new LogComponent()];

    // The order matters: handlers of one event run in it, and a component finds only earlier ones in its Init.
    private void AssembleRoom(RoomContext room)
    {
        // These five are created ahead of the list because other components take them as
        // constructor arguments and must share the same instances. Creation order differs from the
        // order of adding: the configurator is created first but added last.
        var configurator = new RoomConfiguratorComponent(room, GameModes.GetConfigurator);
        var gameplay = new GameplayComponent(room, configurator, GameModes.CreateComponent, GameModes.CreateModifierComponent);
        var vehicles = new VehicleComponent(room, configurator);
        var spawn = new SpawnComponent(room, configurator);
        var waves = new IOSpawnComponent(room, configurator);
        // Game modes look up the configurator, gameplay and spawn components in their
        // constructors, so a mode can be created only after this call has added all three. The
        // battle start component receives its start callbacks as a list, with spawn before waves.
        AddComponents(room,
        [
            new BattleEmojiComponent(room),
            new DummyInventoryComponent(),
            vehicles,
            new AbilityComponent(room, vehicles),
            new AmmoStatusComponent(room),
            new SpecialInfluenceComponent(room, vehicles),
            new BattleStartComponent(room, configurator, gameplay, [spawn.OnBattleStart, waves.OnBattleStart]),
            gameplay,
            new BattleCheatComponent(room, MayCheat),
            new StatisticComponent(room),
            spawn,
            waves,
            new CheckMasterPlayerComponent(room),
            new MovementPredictionComponent(room),
            new KillRateComponent(room),
            new BattleJoinComponent(room, gameplay),
            new BattleAnalyticComponent(room, gameplay),
            new AttendanceComponent(room),
            new PlayerSleepComponent(room),
            new AntiCheatComponent(),
            .. offlineHost == null ? CreateOnlineRoomServices() : CreateOfflineRoomServices(offlineHost),
            configurator,
        ]);

        room.InfoComponent.IsLocked = true; // matchmaking has decided who plays
        var world = room.GameWorldComponent.GameWorld;
        // The factory takes vehicle configs from this room's configurator, the same instance that
        // the components above use.
        world.CharacterSystem.CharacterFactory = new ExtendedCharacterFactory(configurator.GetVehicleConfig);
        ApplyNetworkTuning(GameConfigStorage.ConfigModel.Synchronization);
        world.AddGameSystems();
    }

    // A configuration that reached the client has lost its developer flags, so the host is asked instead.
    private bool MayCheat(BattleOpponent opponent) => offlineHost?.IsDeveloper ?? (AreCheatsEnabled && opponent.IsDeveloper);
}
