/*
 * Builds the object graph of one battle and holds it for the battle's duration. The constructor
 * reads mode, team mode and modifier from the matchmaking scenario and the map from the lifecycle,
 * then creates the controllers in dependency order, since several take an earlier one or the
 * session itself. It ends by gathering the controllers into one ordered listener list, through
 * which the lifecycle drives them. Round state is not stored here but read from the lifecycle on
 * each access.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Battle.Modes;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Battle.Visibility;
using Grimtread.Client.Bots.Controllers;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>One battle: its mode, its map and its controllers. Everything that lives in the battle gets it when it is created.</summary>
public sealed class BattleSession : IWindowArgs
{
    /// <summary>
    /// The order of assignments matters: a property read before its line has run is still null or
    /// default. Controllers that receive this session get it half built, so their constructors can
    /// rely only on what is assigned above them.
    /// </summary>
    internal BattleSession(BattleLifecycle lifecycle, AudioSourceController audioSourceController)
    {
        Lifecycle = lifecycle;
        // The scenario is read once here, so the session keeps its mode, team mode and modifier
        // even if the scenario changes while the battle runs.
        var match = MatchMakingScenario.Instance;
        (GameMode, TeamMode, GameModifier) = (match.CurrentGameMode, match.CurrentTeamMode, match.CurrentGameModifier);
        MapConfig = lifecycle.MapConfig;

        // Handed in rather than created here, yet it joins the listener list below and gets the
        // same lifecycle calls as the others.
        AudioSourceController = audioSourceController;
        ControlPointsRegistry = new ControlPointsRegistry();
        NavigationController = new NavigationController(MapConfig.ConfigId);
        RoundTimerController = new RoundTimerControler();
        RoundScoreController = new RoundScoreController();
        PointerTargetController = new PointerTargetController();
        InputDispatcher = new InputDispatcher();
        AbilityController = new AbilityController();
        // Shares the ability controller created just above, so both work on the same instance.
        InputController = new InputController(AbilityController);
        EffectFactory = new EffectFactory();
        ShotFactory = new ShotFactory();
        // Must follow the control points registry, which it shares with the rest of the battle
        // through this session.
        ObjectFactory = new ObjectFactory(ControlPointsRegistry);
        HudFactory = new HudFactory();
        CollectablesController = new CollectablesController(ObjectFactory);
        // Gets the lifecycle instead of the session, and must exist before the spawn controller,
        // which asks it whether the end screens have begun.
        RoundEndController = new RoundEndController(lifecycle);
        SpawnController = new SpawnController(GameMode, RoundEndController);
        // Needs the mode, the map and the object factory to be set. At this point the modifier
        // controller, the bot controller and the listener list are still null.
        GameModeController = CreateGameModeController();
        // Stays null for every modifier but NpcAssistant; the spread at the end of the listener
        // list then adds nothing.
        GameModifierController = GameModifier == GameModifier.NpcAssistant ? new NpcAssistantController(this) : null;
        // Comes after the mode and modifier controllers, so a bot controller can already find both
        // on the session it receives.
        BotController = CreateBotController();

        // Every lifecycle pass runs in this order.
        Listeners =
        [
            ObjectFactory,
            CollectablesController,
            new AnimalsController(),
            new StandaloneInput(InputController),
            new VisibilityController(ObjectFactory),
            new LagInfoController(),
            new RoomMissionCountingController(),
            new ApplicationSleepController(),
            InputDispatcher,
            AudioSourceController,
            BotController,
            AbilityController,
            GameModeController,
            InputController,
            SpawnController,
            NavigationController,
            PointerTargetController,
            RoundScoreController,
            RoundTimerController,
            RoundEndController,
            EffectFactory,
            ShotFactory,
            HudFactory,
            .. GameModifierController == null ? Array.Empty<ILifecycleListener>() : [GameModifierController],
        ];
    }

    /// <summary>Starts and ends this battle.</summary>
    public BattleLifecycle Lifecycle { get; }

    public GameMode GameMode { get; }

    public TeamMode TeamMode { get; }

    public GameModifier GameModifier { get; }

    public MapConfig MapConfig { get; }

    /// <summary>
    /// Forwarded rather than copied, so a controller that holds the session sees each state change
    /// at once.
    /// </summary>
    public RoundState RoundState => Lifecycle.RoundState;

    /// <summary>True from the end of the start presentation until the round stops.</summary>
    public bool IsStarted => Lifecycle.IsBattleStarted;

    public ControlPointsRegistry ControlPointsRegistry { get; }

    public IGameModeController GameModeController { get; }

    /// <summary>
    /// Null unless the battle runs with the NpcAssistant modifier, so callers must check it.
    /// </summary>
    public IGameModifierController? GameModifierController { get; }

    public SpawnController SpawnController { get; }

    public AbilityController AbilityController { get; }

    public InputController InputController { get; }

    public RoundTimerControler RoundTimerController { get; }

    public RoundScoreController RoundScoreController { get; }

    public RoundEndController RoundEndController { get; }

    public NavigationController NavigationController { get; }

    public IBotController BotController { get; }

    public AudioSourceController AudioSourceController { get; }

    public PointerTargetController PointerTargetController { get; }

    public CollectablesController CollectablesController { get; }

    public EffectFactory EffectFactory { get; }

    public ShotFactory ShotFactory { get; }

    public ObjectFactory ObjectFactory { get; }

    public HudFactory HudFactory { get; }

    public InputDispatcher InputDispatcher { get; }

    /// <summary>
    /// Filled once at the end of the constructor. A new controller gets lifecycle calls only if it
    /// is added there, at a place that suits its neighbours.
    /// </summary>
    internal IReadOnlyList<ILifecycleListener> Listeners { get; }

    /// <summary>Creates the view of a character; called by the simulation.</summary>
    internal ICharacterBehaviour? SpawnCharacter(Character character) =>
        CharacterObjectManager.Instance.OnOrvaneCharacterCreated(character, this);

    /// <summary>
    /// Picks the rules by mode. Two tutorial modes share the controller of their full mode, while
    /// ControlSectorsTutorial has its own. A mode without an entry throws, which stops the session
    /// from being built, so a new mode needs a line here.
    /// </summary>
    private IGameModeController CreateGameModeController() => GameMode switch
    {
        GameMode.ResourceHunting => new ResourceHuntingController(MapConfig, ObjectFactory),
        GameMode.BaseDestroy => new BaseDestroyController(),
        GameMode.Tutorial => new TutorialController(),
        GameMode.Trial => new TrialController(),
        GameMode.ControlPoints => new ControlPointGameModeController(),
        GameMode.TeamDeathmatch => new TeamDeathmatchController(this),
        GameMode.ControlSectors => new ControlSectorsController(this),
        GameMode.ControlSectorsTutorial => new ControlSectorsTutorialController(MapConfig),
        GameMode.BattleRoyal or GameMode.BattleRoyalTutorial => new BattleRoyalController(),
        GameMode.BattleIO or GameMode.BattleIOTutorial => new BattleIOController(this),
        _ => throw new NotImplementedException($"The client cannot play the game mode {GameMode}."),
    };

    /// <summary>
    /// Unlike the mode controller, this has a fallback: a mode without its own entry gets the
    /// regular bots.
    /// </summary>
    private IBotController CreateBotController() => GameMode switch
    {
        GameMode.Trial => new TrialBotController(this),
        GameMode.Tutorial => new TutorialBotController(this),
        _ => new RegularBotController(this),
    };
}
