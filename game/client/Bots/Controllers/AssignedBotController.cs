/*
 * Keeps adapters for the character views announced by events and runs a Bot for those that this
 * client must drive. Character events add and remove adapters, and a BotInfoEvent re-evaluates
 * which are driven; both lead to Drive, which reuses or creates the bot for an owner and character
 * type. OnCreate subscribes to the events, OnStart begins the ticking, OnStop halts it and idles
 * the characters, and OnDestroy unsubscribes and releases the rest. Subclasses supply the timing,
 * vehicle adapter, difficulty and settings.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Trees;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Deployables;
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Bots;
using Grimtread.Model.Play;
using Vek.Core.Cleaning;
using Vek.Core.Configuration;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network.Client;
using Vek.Simulation.Messages;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Controllers;

/// <summary>Drives the bots that the battle server has assigned to this client, and the local player's turrets and tracked mines.</summary>
public abstract class AssignedBotController(BattleSession battle) : IBotController
{
    private readonly List<CharacterAdapter> _characters = [];
    private readonly List<Bot> _bots = [];
    private readonly CleanableKeeper _observers = new();
    private Timing? _update;

    public IReadOnlyList<Bot> Bots => _bots;

    protected BattleSession Battle => battle;

    protected WorldData WorldData { get; } = new();

    public void OnCreate()
    {
        _observers.Add(new EventObserver<CharacterBehaviourEvent>(OnCharacterBehaviourEvent));
        _observers.Add(new NetworkEventObserver<BotInfoEvent>(OnBotInfoEvent));
    }

    /// <summary>
    /// A repeated call keeps the running timing; after OnStop the field is null, so the controller
    /// can be started again.
    /// </summary>
    public void OnStart() => _update ??= CreateTiming(_ => Update());

    public void OnStop()
    {
        StopTiming();
        // The character is null between a death and the respawn, hence the conditional calls.
        foreach (var character in _bots.Select(bot => bot.Environment.Character))
        {
            character?.StopAim();
            character?.StopAttack();
            character?.Move(Vector2.Zero);
        }
    }

    public void OnDestroy()
    {
        StopTiming();
        _observers.Cleanup();
        // Some adapters hold event subscriptions on their views, as TrialBotVehicle does, so they
        // are cleaned along with the bots. The query is lazy and must run before the lists are
        // cleared.
        foreach (var cleanable in _characters.OfType<ICleanable>().Concat(_bots))
            cleanable.Cleanup();

        _bots.Clear();
        _characters.Clear();
    }

    public void SpawnBot(IBotSpawnParams spawnParams) => throw new NotSupportedException("The battle server assigns this battle's bots");

    /// <summary>Ticks every tree once.</summary>
    public virtual void Update()
    {
        // The count is taken up front, so a bot added during a tick first runs in the next one.
        // Bots stay in the list until OnDestroy, even while their character is dead.
        for (int i = 0, count = _bots.Count; i < count; i++)
            _bots[i].Update();
    }

    protected abstract Timing CreateTiming(Timing.Handler handler);

    protected abstract BotVehicle CreateVehicleAdapter(VehicleBehaviour vehicle);

    /// <summary>Returns the difficulty of a new bot.</summary>
    protected abstract BotConfig.BotDifficulty GetDifficulty(ICharacter character);

    /// <summary>Adjusts a new bot's own copy of the settings, and the world data, before its tree is built.</summary>
    protected abstract void Configure(BotBattleBehaviourConfig settings);

    protected virtual void InitTree(BotBattleBehaviour behaviour, ICharacter character) => behaviour.InitRegularBehaviourTree();

    protected static BotConfig.BotDifficulty LoadDifficulty(Level level, UserCategory category) =>
        Application.Get<BotConfigStorage>(category).GetDifficultyConfig(level)
        ?? throw new InvalidOperationException($"bot.json has no difficulty {level}");

    /// <summary>
    /// The local player's own vehicle is left to the player, but the player's turrets and mines are
    /// driven here. Characters of other owners need the server's assignment, and containers and
    /// bases are not driven at all.
    /// </summary>
    private static bool IsDriven(CharacterAdapter character) => character.Type switch
    {
        ViewType.Vehicle => !character.IsHeroOwner && character.View.IsMyBot,
        ViewType.Turret or ViewType.TrackedMine => character.IsHeroOwner || character.View.IsMyBot,
        _ => false,
    };

    private static BotBattleBehaviourConfig CreateSettings(BotConfig.BotDifficulty difficulty, ViewType type)
    {
        // The copy keeps the changes made here and in Configure out of the difficulty's own
        // settings, which other bots may share.
        var settings = ObjectCopier.Clone(difficulty.BattleBehaviourConfig);
        settings.Behaviour = type switch
        {
            ViewType.Turret => BotBattleBehaviourConfig.BehaviourType.Turret,
            ViewType.TrackedMine => BotBattleBehaviourConfig.BehaviourType.TrackedMine,
            _ => BotBattleBehaviourConfig.BehaviourType.RegularVehicle,
        };
        if (type == ViewType.Turret)
        {
            // A turret's shot delays follow the ability's fire rate instead of the difficulty.
            // Configure runs later and can still change them.
            settings.CheckTargetPeriod = 0;
            settings.FirstShootDelay = settings.CommonShootDelay =
                BattleConfigs.Ability<AbilityTurretConfig>(AbilityConfig.Identifier.Turret).FireRate;
        }

        return settings;
    }

    private void StopTiming()
    {
        _update?.Stop();
        _update = null;
    }

    private void OnCharacterBehaviourEvent(CharacterBehaviourEvent e)
    {
        if (e.Status == CharacterBehaviourEvent.ObjectStatus.Setted)
            AddCharacter(e.Character);
        else if (e.Status == CharacterBehaviourEvent.ObjectStatus.Disabled)
            OnDisabled(e.Character);
    }

    private void OnDisabled(StandardCharacterBehaviour view)
    {
        // The adapter supplies the owner id, so this lookup has to come before RemoveCharacter
        // drops it. Only vehicle deaths are recorded.
        if (_characters.Find(candidate => candidate.View == view) is { Type: ViewType.Vehicle } vehicle)
            WorldData.LastDiedTimestamps[vehicle.OwnerId] = TimeInfo.GlobalTimestamp;

        RemoveCharacter(view);
    }

    // The bot manager has subscribed earlier, so the views already know the new assignment.
    private void OnBotInfoEvent(BotInfoEvent e)
    {
        // Switching all bots off first leaves those no longer assigned disabled. Drive then
        // re-enables the others, whose trees also restart because disabling resets them.
        foreach (var bot in _bots)
            bot.IsEnabled = false;

        foreach (var character in _characters.Where(IsDriven))
            Drive(character);
    }

    private void AddCharacter(StandardCharacterBehaviour view)
    {
        // A pooled view can be set again for a new character; dropping its old adapter first keeps
        // one adapter per view.
        RemoveCharacter(view);
        CharacterAdapter character = view switch
        {
            VehicleBehaviour vehicle => CreateVehicleAdapter(vehicle),
            TurretBehaviour turret => new BotTurret(turret),
            TrackedMineBehaviour mine => new BotTrackedMine(mine),
            { CharacterType: ViewType.Container } => new BotContainer(view),
            _ => new BotBase(view),
        };
        // The environments read this same list, so the character is added before Drive may build a
        // tree around it.
        _characters.Add(character);
        if (IsDriven(character))
            Drive(character);
    }

    private void RemoveCharacter(StandardCharacterBehaviour view)
    {
        // A view without an adapter is normal here, since AddCharacter also calls this for views
        // it has not met.
        if (_characters.Find(candidate => candidate.View == view) is not { } character)
            return;

        _characters.Remove(character);
        (character as ICleanable)?.Cleanup();

        // The owner's newer turret or mine may have taken the bot over.
        if (GetBot(character) is { } bot && bot.Environment.Character == character)
            bot.Environment.Character = null;
    }

    /// <summary>
    /// When the vehicle of owner 7 dies, its bot stays listed with a null character and is skipped
    /// by Update. The owner's next vehicle finds that bot here and takes the empty place.
    /// </summary>
    private void Drive(ICharacter character)
    {
        var bot = GetBot(character) ?? CreateBot(character);
        bot.IsEnabled = true;
        bot.Environment.Character = character;
    }

    /// <summary>
    /// An owner's vehicle, turret and mine have separate bots, but two turrets of one owner share a
    /// bot, which drives the one passed to Drive last.
    /// </summary>
    private Bot? GetBot(ICharacter character) =>
        _bots.Find(bot => bot.PlayerId == character.OwnerId && bot.CharacterType == character.Type);

    private Bot CreateBot(ICharacter character)
    {
        var difficulty = GetDifficulty(character);
        var settings = CreateSettings(difficulty, character.Type);
        // This has to precede the environment and the tree, which are both built from these
        // settings.
        Configure(settings);

        var environment = new BotEnvironment(battle, settings, character, _characters, WorldData);
        var behaviour = new BotBattleBehaviour(difficulty.DifficultyLevel, settings, PlayConfigStorage.PlayConfig, environment);
        var bot = new Bot(behaviour, environment);
        try
        {
            InitTree(behaviour, character);
        }
        catch
        {
            // The bot is not in the list yet, so OnDestroy would not reach it; it is released here
            // before the error goes on.
            bot.Cleanup();
            throw;
        }

        _bots.Add(bot);
        return bot;
    }
}
