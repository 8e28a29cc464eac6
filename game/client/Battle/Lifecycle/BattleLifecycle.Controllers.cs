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

namespace Grimtread.Client.Battle.Lifecycle;

// The controllers are null before the first battle. Those of a destroyed battle stay reachable until the next one replaces them,
// because the scene's views run on until the end of the frame.
public sealed partial class BattleLifecycle
{
    public ControlPointsRegistry ControlPointsRegistry { get; private set; } = null!;

    public IGameModeController GameModeController { get; private set; } = null!;

    public IGameModifierController? GameModifierController { get; private set; }

    public SpawnController SpawnController { get; private set; } = null!;

    public AbilityController AbilityController { get; private set; } = null!;

    public InputController InputController { get; private set; } = null!;

    public RoundTimerControler RoundTimerController { get; private set; } = null!;

    public RoundScoreController RoundScoreController { get; private set; } = null!;

    public RoundEndController RoundEndController { get; private set; } = null!;

    public NavigationController NavigationController { get; private set; } = null!;

    public IBotController BotController { get; private set; } = null!;

    public AudioSourceController AudioSourceController { get; private set; } = null!;

    public PointerTargetController PointerTargetController { get; private set; } = null!;

    public CollectablesController CollectablesController { get; private set; } = null!;

    public EffectFactory EffectFactory { get; private set; } = null!;

    public ShotFactory ShotFactory { get; private set; } = null!;

    public ObjectFactory ObjectFactory { get; private set; } = null!;

    public HudFactory HudFactory { get; private set; } = null!;

    public InputDispatcher InputDispatcher { get; private set; } = null!;

    private void CreateControllers()
    {
        var match = MatchMakingScenario.Instance;
        ControlPointsRegistry = new ControlPointsRegistry();
        GameMode = match.CurrentGameMode;
        TeamMode = match.CurrentTeamMode;
        GameModifier = match.CurrentGameModifier;
        GameModifierController = GameModifier == GameModifier.NpcAssistant ? new NpcAssistantController() : null;
        GameModeController = CreateGameModeController(GameMode);
        BotController = CreateBotController(GameMode);
        AbilityController = new AbilityController();
        InputController = new InputController(AbilityController);
        SpawnController = new SpawnController(this);
        NavigationController = new NavigationController(MapConfig.ConfigId);
        RoundTimerController = new RoundTimerControler();
        RoundEndController = new RoundEndController(this);
        RoundScoreController = new RoundScoreController();
        PointerTargetController = new PointerTargetController();
        EffectFactory = new EffectFactory();
        ShotFactory = new ShotFactory();
        ObjectFactory = new ObjectFactory();
        HudFactory = new HudFactory();
        InputDispatcher = new InputDispatcher();
        CollectablesController = new CollectablesController(ObjectFactory);

        // Every lifecycle pass runs in this order.
        _lifecycleListeners.AddRange(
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
            HudFactory);
        if (GameModifierController != null)
            _lifecycleListeners.Add(GameModifierController);
    }

    private static IGameModeController CreateGameModeController(GameMode mode) => mode switch
    {
        GameMode.ResourceHunting => new ResourceHuntingController(),
        GameMode.BaseDestroy => new BaseDestroyController(),
        GameMode.Tutorial => new TutorialController(),
        GameMode.Trial => new TrialController(),
        GameMode.ControlPoints => new ControlPointGameModeController(),
        GameMode.TeamDeathmatch => new TeamDeathmatchController(),
        GameMode.ControlSectors => new ControlSectorsController(),
        GameMode.ControlSectorsTutorial => new ControlSectorsTutorialController(),
        GameMode.BattleRoyal or GameMode.BattleRoyalTutorial => new BattleRoyalController(),
        GameMode.BattleIO or GameMode.BattleIOTutorial => new BattleIOController(),
        _ => throw new NotImplementedException($"The client cannot play the game mode {mode}."),
    };

    private static IBotController CreateBotController(GameMode mode) => mode switch
    {
        GameMode.Trial => new TrialBotController(),
        GameMode.Tutorial => new TutorialBotController(),
        _ => new RegularBotController(),
    };
}
