/*
 * Decides which components each kind of lobby context runs and starts matchmaking. For a context,
 * InitializeContext picks a component list by the context's type, adds the components in list
 * order and, for a TechContext, launches the matchmaking contexts on the same storage. One
 * matchmaking object and one register of open profiles live here and are handed to the components
 * that need them, so contexts set up by this initializer share them.
 */
using Grimtread.Model.Messages;
using Grimtread.Server.Hosting;
using Grimtread.Server.Lobby.Accounts;
using Grimtread.Server.Lobby.Battles;
using Grimtread.Server.Lobby.Leagues;
using Grimtread.Server.Lobby.Login;
using Grimtread.Server.Lobby.Popups;
using Grimtread.Server.Lobby.Rewards;
using Grimtread.Server.Lobby.Upgrades;
using Grimtread.Server.Matchmaking.Local;
using Grimtread.Server.Matchmaking.Queues;
using Grimtread.Server.Matchmaking.Remote;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Vek.Cloud.Lobby;
using Vek.Cloud.Server;

namespace Grimtread.Server.Lobby;

/// <summary>Fills the contexts of a lobby server with the game's components.</summary>
public sealed class LobbyContextInitializer(string serverName, int version) : IContextInitializer
{
    /// <summary>
    /// Shared by FindGroupComponent and the contexts launched in StartMatchmaking; separate
    /// instances would cut the players' requests off from the contexts that work on them.
    /// </summary>
    private readonly MatchMaking _matchMaking = new();
    /// <summary>
    /// Shared by the AuthorizationComponent of each NexusContext, so a user whose profile is open
    /// through one context can't open it again through another.
    /// </summary>
    private readonly OpenProfiles _openProfiles = new();

    public string ServerName => serverName;

    public int Version => version;

    public void InitializeContextStorage(ContextStorage storage) => ParamRegistrator.Register();

    public void InitializeContext(BaseContext context)
    {
        // The whole array is constructed before the first component is added, so constructors
        // can't rely on the context's other components. PostAuthorizationComponent and
        // LobbyPlayerStatusComponent fetch IUserStatusComponent in Init, so its provider must stay
        // ahead of them; RejoinBattleComponent fetches its storage per request, so that may come
        // later.
        foreach (var component in CreateComponents(context))
            context.AddCustomComponent(component);
        // Tied to one context type because this method runs for other contexts too, and each call
        // would launch another set.
        if (context is TechContext)
            StartMatchmaking(context.ContextStorage!);
    }

    /// <summary>
    /// Creates the context's components. The order matters: a component's Init finds only those before it, and handlers of one event run in
    /// this order.
    /// </summary>
    private IContextComponent[] CreateComponents(BaseContext context) => context switch
    {
        NexusContext =>
        [
            new PopupEventsComponent(),
            new TokensComponent(),
            new RewardComponent(),
            new RemoteUserStatusComponent(),
            new AuthorizationComponent(_openProfiles),
            new AuthorizationBinderComponent(),
            new ChangePlayersPropertiesComponent(),
            new ShopComponent(),
            new RemoteGiftComponent(),
            new LeagueComponent(),
            new BattleRotationComponent(),
            new BattleResultProcessingComponent(),
            new KeptResultComponent(),
            new SlotsComponent(),
            new ProfileSavingComponent(),
            new FindGroupComponent(_matchMaking),
            new RejoinBattleComponent(),
            new RateGameComponent(),
            new SocialPopupComponent(),
            new PartyComponent(),
            new PostAuthorizationComponent(),
            new Accounts.PlayerInfoComponent(),
            new FriendsComponent(),
            new LobbyPlayerStatusComponent(),
            new DummyPlayerSleepComponent(),
            new RemoteBattleConfigurationStorageComponent(),
            new RemoteBattleResultStorageComponent(),
            new RemotePassportStorageComponent(),
        ],
        GroupContext =>
            [new RemoteUserStatusComponent(), new PartyComponent(), new FriendsComponent(), new RemotePassportStorageComponent()],
        TechContext => [new GameConfigComponent(), new HealthComponent(), new LogComponent()],
        LocalMatchingMakingContext => [new RemotePassportStorageComponent(), new RemoteBattleConfigurationStorageComponent()],
        _ => [],
    };

    private void StartMatchmaking(ContextStorage storage)
    {
        new LocalMatchingMakingContext(storage, _matchMaking).Launch();
        new RemoteMatchingMakingContext(storage, _matchMaking).Launch();
        new MatchMakingTechContext(storage, _matchMaking).Launch();
    }
}
