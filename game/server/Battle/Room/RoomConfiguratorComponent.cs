/*
 * Takes a room from its creation to a playable battle. OnInit schedules StartLoading, whose
 * callback OnLoaded stores the configuration and map, registers the world's configs, creates one
 * owner per opponent and binds the peers that are already waiting. LoadingDone splits the peer
 * handling: before it, joining peers are collected in _peersToBind; after it, each join schedules
 * its own bind. An owner without a peer is driven by a bot, which ProcessBindPeer removes and
 * OnPeerLeft creates again while the battle is unfinished. NeedDestroyRoom is handed to the
 * players component as the rule for ending the room.
 */
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Entities;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Modifiers;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Relays;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>
/// Turns an empty room into a battle: loads the configuration stored under the passport's token, creates the owners, binds the peers to
/// them and lets bots drive for absent players. Also decides when the room ends.
/// </summary>
public sealed class RoomConfiguratorComponent(RoomContext room, Func<GameMode, IGameModeOrvaneConfigurator> getModeConfigurator)
    : RoomComponent(room)
{
    private const long LoadingDelay = 200;
    /// <summary>
    /// Milliseconds of room age, so an empty wave room whose battle is unfinished is kept for its
    /// first 61 seconds.
    /// </summary>
    private const long MinWaveRoomLifetime = 61_000;

    private readonly Stopwatch _roomLifetimer = new();
    /// <summary>
    /// Peers that joined before loading was done. CreateOwners reads the list to decide who needs a
    /// bot, then OnLoaded binds and clears it.
    /// </summary>
    private readonly List<IClientPeer> _peersToBind = [];
    private IUserStatusComponent _userStatusComponent = null!;
    private AbilityComponent _abilityComponent = null!;
    private GameplayComponent _gameplayComponent = null!;
    /// <summary>
    /// Combines the bind handlers that GetHandlers collects; null while there are none, hence the
    /// conditional calls.
    /// </summary>
    private Action<IClientPeer>? _onPeerBind;

    /// <summary>The battle's configuration; an empty one until it is loaded.</summary>
    public BattleConfiguration Config { get; private set; } = new();

    /// <summary>Whether the configuration is loaded and the owners exist.</summary>
    public bool LoadingDone { get; private set; }

    public bool IsSinglePlay => Config.IsSinglePlay;

    public GameMode GameMode => Config.GameMode;

    public GameModifier GameModifier => Config.GameModifier;

    public TeamMode TeamMode => Config.TeamMode;

    public MapConfig.Identifier MapIdentifier => Config.MapIdentifier;

    /// <summary>The battle's map as it was at loading, so that a configuration update can't change it mid-battle.</summary>
    public MapConfig Map { get; private set; } = new();

    /// <summary>
    /// Stores the new list in Config when there was none, so callers never get null and repeated
    /// reads return the same list.
    /// </summary>
    public List<BattleOpponent> Opponents => Config.BattleOpponents ??= [];

    public override IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
        [CustomHandlerDispatcher.HandlerInfo.Create<OnPeerBindHandlerAttribute, Action<IClientPeer>>(handler => _onPeerBind += handler)];

    /// <summary>
    /// An empty room with a finished battle ends at once, whatever its age. Otherwise the mode
    /// decides: wave rooms need to be empty and old enough, all others go by age alone.
    /// </summary>
    public bool NeedDestroyRoom(RoomContext roomContext)
    {
        var isEmpty = roomContext.PeersAmount == 0;
        if (isEmpty && _gameplayComponent.IsBattleFinished)
            return true;

        var lifetime = _roomLifetimer.ElapsedMilliseconds;
        if (GameMode is GameMode.BattleIO or GameMode.BattleIOTutorial)
            return isEmpty && lifetime >= MinWaveRoomLifetime;

        var gameplay = GameConfigStorage.ConfigModel.Gameplay;
        // The limits are in seconds and the lifetime is in milliseconds: a limit of 600 ends the
        // room after 600,000 ms, even with peers still inside.
        return lifetime > 1000 * (GameMode.IsSinglePlayOnly() ? gameplay.SpecialRoomMaxLifetime : gameplay.RegularRoomMaxLifetime);
    }

    /// <summary>Whether a peer is currently bound to the user's owner.</summary>
    public bool IsPlayerInBattle(int userId)
    {
        if (FindOwner(userId) is { } owner)
            return Room.OwnerComponent.GetPeer(owner) != null;

        Log.Error("room configurator :: is player in battle -> null owner");
        return false;
    }

    /// <summary>The upgraded vehicle of the participant that owns the character configuration, or null.</summary>
    public VehicleConfig? GetVehicleConfig(CharacterConfig characterConfig)
    {
        // Opponents without a character configuration compare as null and don't match.
        var opponent = Opponents.Find(opponent => opponent.OrvaneCharacterConfig?.ConfigId == characterConfig.ConfigId);
        return opponent?.VehicleSlot.GetCurrentLevelConfig(opponent.UserCategory);
    }

    /// <summary>The owner with the peer's user id, bound or not; null for a peer that is no participant.</summary>
    public Owner? GetOwnerForPeer(IClientPeer peer) => peer.GetActor() is { } actor ? FindOwner(actor.UserId) : null;

    [OnPeerBindHandler]
    public void OnPeerBind(IClientPeer peer) => peer.Send(NetworkPool.GetOperation<ReadyForBattleEvent>());

    [OnPeerJoinedHandler]
    public void OnPeerJoined(IClientPeer peer, object[]? data)
    {
        // The room's own components handle the join after this one. Binding waits for them, so that a late peer has the room, the
        // owners and the world configuration before it is told that the battle is ready.
        if (LoadingDone)
            Room.Schedule(BindLatePeer, peer);
        else
            _peersToBind.Add(peer);

        RegisterStatus(peer, OnlineStatus.BattleStarted);
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        // After the end no bot has to take over, and the empty room can be destroyed.
        if (_gameplayComponent.IsBattleFinished)
            return;

        if (!LoadingDone)
        {
            // Keeps OnLoaded from binding a peer that is gone. CreateOwners then finds no waiting
            // peer for this user and gives the owner a bot.
            _peersToBind.Remove(peer);
            return;
        }

        Room.Schedule(Room.OwnerComponent.Unbind, peer); // the other leave handlers still need the binding
        // The lookup still succeeds because the unbinding above is only scheduled. A peer that was
        // never bound has no owner here and gets no bot.
        if (Room.OwnerComponent.GetOwner(peer) is { } owner)
            Room.BotComponent.CreateBot(owner);

        RegisterStatus(peer, OnlineStatus.BattleFinished);
    }

    /// <summary>
    /// RequireComponent throws when a component is missing, so the three components looked up here
    /// must be added to the room before this one. The configuration storage is looked up only when
    /// loading starts.
    /// </summary>
    protected override void OnInit()
    {
        _roomLifetimer.Start();
        EntityConfigurator.Configurate(World.EntitySystem.Factory);
        _userStatusComponent = Room.RequireComponent<IUserStatusComponent>();
        _abilityComponent = Room.RequireComponent<AbilityComponent>();
        _gameplayComponent = Room.RequireComponent<GameplayComponent>();
        Room.Schedule(StartLoading, LoadingDelay);
        // Set after the lookups because NeedDestroyRoom reads _gameplayComponent.
        Room.PlayersComponent.NeedDestroyRoomHandler = NeedDestroyRoom;
    }

    private void StartLoading() => Room.RequireComponent<IBattleConfigurationStorageComponent>().Load(Room.Passport.Token, OnLoaded);

    /// <summary>
    /// Both failure paths destroy the room before any owner exists and leave LoadingDone false.
    /// </summary>
    private void OnLoaded(BattleConfiguration? config)
    {
        if (config == null)
        {
            Log.Error($"Room {Room.RoomId} temporary storage model loading error, room will be destoyed");
            Room.Destroy();
            return;
        }

        if (Application.Get<MapConfigStorage>().GetConfig(config.MapIdentifier) is not { } map)
        {
            Log.Error($"Room {Room.RoomId} has no configuration for map {config.MapIdentifier}, room will be destroyed");
            Room.Destroy();
            return;
        }

        // The order matters: ConfigureWorld and CreateOwners read Config, CreateOwners needs
        // _peersToBind still filled, and ProcessBindPeer needs the owners to exist.
        Config = config;
        Map = map;
        ConfigureWorld();
        CreateOwners();
        _peersToBind.ForEach(ProcessBindPeer);
        _peersToBind.Clear();
        LoadingDone = true;
        Room.ForEachPeer(Room.OwnerComponent.SendOwnerInfoEvent);
        // Runs only after all waiting peers were processed and owner info was sent, so a bind
        // handler can already look up the other players' owners.
        Room.ForEachPeer(peer => _onPeerBind?.Invoke(peer));
    }

    private void ConfigureWorld()
    {
        // Works on the same ammo configs that are collected below, so it comes before they are
        // registered.
        foreach (var opponent in Opponents)
        {
            if (opponent.OrvaneAmmoConfig is { } gun)
                OrvaneConfigurator.LimitCharge(gun, opponent.VehicleSlot.GetCurrentLevelConfig(opponent.UserCategory));
        }

        // OfType drops the nulls: an ability with an ammo config but no special one adds a single
        // entry, and an opponent without a character config adds none.
        var abilities = Config.BattleAbilities ?? [];
        List<CharacterConfig> characters =
        [
            .. abilities.Select(ability => ability.OrvaneAbilityCharacterConfig).OfType<CharacterConfig>(),
            .. Opponents.Select(opponent => opponent.OrvaneCharacterConfig).OfType<CharacterConfig>(),
        ];
        List<AmmoConfig> ammo =
        [
            .. abilities.SelectMany(ability => new[] { ability.OrvaneAbilityAmmoConfig, ability.OrvaneAbilitySpecialAmmoConfig })
                .OfType<AmmoConfig>(),
            .. Opponents.Select(opponent => opponent.OrvaneAmmoConfig).OfType<AmmoConfig>(),
        ];
        List<CollectableConfig> collectables = [];
        List<BaseEntityConfig> entities = [];

        var mode = getModeConfigurator(GameMode);
        // The mode gets the lists with the ability and opponent configs already in them, so it can
        // see those as well as add its own.
        mode.ConfigurateCharacters(characters, Config.BattleModifiers ?? new BattleModifiers());
        mode.ConfigurateAmmo(ammo);
        mode.ConfigurateCollectables(collectables);
        mode.ConfigurateEntities(entities);
        entities.AddRange(
            new AbilityChainLightningConfig(),
            new GameModifierConfig.Acceleration(),
            new GameModifierConfig.Charging(),
            new GameModifierConfig.Healing(),
            new GameModifierConfig.Rage());
        Room.ConfigComponent.AddComplexConfig(characters, ammo, collectables, entities);
    }

    private void CreateOwners()
    {
        foreach (var opponent in Opponents)
        {
            var owner = World.OwnerSystem.CreateOwner();
            owner.SetUniqueIdentifier(opponent.UserId);
            owner.TeamIndex = opponent.TeamIndex;
            owner.SetOpponent(opponent);
            // With three opponents, one a bot, one with a waiting peer and one absent, two bots
            // are created. A peer without an actor yields null here and matches nobody.
            if (opponent.IsBot || !_peersToBind.Exists(peer => peer.GetActor()?.UserId == opponent.UserId))
                Room.BotComponent.CreateBot(owner);
        }
    }

    private void BindLatePeer(IClientPeer peer)
    {
        // This call was scheduled, so the peer may have left in the meantime. Binding it anyway
        // would take the bot away from an owner whose player is gone.
        if (peer.Context != Room)
            return;

        ProcessBindPeer(peer);
        _onPeerBind?.Invoke(peer);
    }

    private void ProcessBindPeer(IClientPeer peer)
    {
        // A peer that is no participant stays in the room without an owner.
        if (GetOwnerForPeer(peer) is not { } owner)
        {
            Log.Error("Cannot find owner for peer with UniqueIdentifier = " + peer.GetActor()?.UserId);
            return;
        }

        Room.BotComponent.DestroyBot(owner);
        Room.OwnerComponent.Bind(peer, owner);
        _abilityComponent.Refresh(peer);
    }

    private Owner? FindOwner(int userId) => World.OwnerSystem.GetOwner(owner => owner.GetUserId() == userId);

    /// <summary>
    /// Peers without an actor have no user to report and are skipped.
    /// </summary>
    private void RegisterStatus(IClientPeer peer, OnlineStatus status)
    {
        if (peer.GetActor() is { } actor)
            _userStatusComponent.Register(actor, status);
    }
}
