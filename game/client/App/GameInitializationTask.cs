/*
 * Brings the process to the point where the client's managers exist and network messages can be
 * handled. Activate sets the application's identity, prepares the cloud client and local storage,
 * adds the managers to the global context and then registers the message types. ClientBootstrap
 * launches it once, after the local player is installed and before the hooks are set.
 */
using Grimtread.Client.App.Scenes;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Platform.Notifications;
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Connection;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Missions;
using Grimtread.Client.Session.Offline;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Session.Statistics;
using Grimtread.Client.Social.Friends;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.Social.Presence;
using Grimtread.Client.Tutorial;
using Grimtread.Model;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Vek.Core.Registry;
using Vek.Core.Tasks;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Simulation.Client;
using Vek.Toolkit.Cloud;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.App;

/// <summary>Creates the client's managers, once per process. The task completes synchronously.</summary>
internal sealed class GameInitializationTask(Model.Environment environment) : SubscribableTask<GameInitializationTask>
{
    protected override void Activate()
    {
        base.Activate();
        // The loading steps read both values later, to choose the configurations and to check the
        // version with the server.
        Application.Version = ClientVersion.CodeVersion;
        Application.Environment = environment;
        EngineSetup.InitCloudClient();
        // Comes before AddManagers, so that saved values are available to the managers'
        // constructors.
        LocalStorage.Load();
        AddManagers(GlobalContext.Instance);
        // Has to be in place before the first character is synchronised, or that one would not get
        // the extended synchroniser.
        CharacterManager.Instance.SyncManager.CustomCharacterSynchronizerCreator =
            static (character, info) => new ExtendedCharacterSynchronizer(character, info);
        Model.Messages.ParamRegistrator.Register();
        // The request type only serves to name the assembly that holds the network operations.
        NetworkOperationFactory.Init(typeof(AuthorizationRequest).Assembly);
        NetworkEngine.Instance.IsDelayEnabled = false;
        // Completes within Activate, so ClientBootstrap can use the managers' instances as soon as
        // the launch returns.
        Complete();
    }

    // Managers subscribe in their constructors and receive events in this order. For instance, the in-process server must be running
    // before the scene transition starts a battle on it.
    private static void AddManagers(GlobalContext context)
    {
        context.Add<LobbySceneEventsWaiter>();
        context.Add<SupportOfflineModeManager>();
        context.Add<TimeSyncManager>();
        context.Add<BattleLifecycle>();
        context.Add<DisconnectionLifecycle>();
        context.Add<CharacterObjectManager>();
        context.Add<MapSceneManager>();
        context.Add<UIManager>();
        context.Add<LocalProfile>();
        // Comes after LocalProfile and MapSceneManager, so both have already handled a shared
        // event when the scene transition reacts to it.
        context.Add<SceneTransitionManager>();
        context.Add<PostAuthorizationManager>();
        context.Add<KeptResultSender>();
        context.Add<PlayersInfoManager>();
        context.Add<AudioClipFactory>();
        context.Add<TutorialManager>();
        context.Add<NetworkStatsManager>();
        context.Add<BattleRotationManager>();
        context.Add<BattleStatisticManager>();
        context.Add<MissionManager>();
        context.Add<LobbyLifecycle>();
        context.Add<RemoteGiftStorage>();
        context.Add<BattleConfigurationStorage>();
        context.Add<FriendManager>();
        context.Add<ProposedFriendManager>();
        context.Add<UserStatusManager>();
        context.Add<SpawnHistoryManager>();
        context.Add<PartyManager>();
        context.Add<NotificationManager>();
    }
}
