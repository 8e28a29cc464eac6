/*
 * Forms the root of the game's tuning: each property is one section, read from the JSON object
 * under its key. Every section starts as a new object, so one missing from the config still exists
 * with its own defaults and can be read without a null check. The section types are nested in this
 * partial class. GameConfigStorage holds the current instance and picks a section by game mode,
 * while the rest are read directly from here.
 */
using Newtonsoft.Json;

namespace Grimtread.Model.Rules;

/// <summary>
/// The game's global tuning. Unless noted, times are in seconds, 64-bit times in milliseconds, and distances in units of the battle plane.
/// </summary>
[Serializable]
public sealed partial class GameConfigModel
{
    [JsonProperty("performance_meter")]
    public PerformanceMeterModel PerformanceMeter { get; set; } = new();

    [JsonProperty("party")]
    public PartyModel Party { get; set; } = new();

    [JsonProperty("common")]
    public CommonModel Common { get; set; } = new();

    [JsonProperty("ability_load")]
    public AbilityLoadModel AbilityLoad { get; set; } = new();

    [JsonProperty("collisions")]
    public CollisionsModel Collisions { get; set; } = new();

    [JsonProperty("gameplay")]
    public GameplayModel Gameplay { get; set; } = new();

    [JsonProperty("battle_royal")]
    public BattleRoyalModel BattleRoyal { get; set; } = new();

    /// <summary>
    /// Not a mode section in its own right: it has no mode base class and holds only a few values,
    /// so the other settings must come from BattleRoyal.
    /// </summary>
    [JsonProperty("battle_royal_tutorial")]
    public BattleRoyalTutorialModel BattleRoyalTutorial { get; set; } = new();

    [JsonProperty("battle_io")]
    public BattleIOModel BattleIO { get; set; } = new();

    [JsonProperty("control_sectors")]
    public ControlSectorsModel ControlSectors { get; set; } = new();

    /// <summary>
    /// A complete mode section, unlike BattleRoyalTutorial: GameConfigStorage.GetGameMode returns
    /// it in place of ControlSectors, so a value changed there must be changed here too if both
    /// should match.
    /// </summary>
    [JsonProperty("control_sectors_tutorial")]
    public ControlSectorsTutorialModel ControlSectorsTutorial { get; set; } = new();

    [JsonProperty("team_deathmatch")]
    public TeamDeathmatchModel TeamDeathmatch { get; set; } = new();

    /// <summary>
    /// Also serves as the fallback of GameConfigStorage.GetGameMode, so a change here reaches modes
    /// without a case there. A new mode needs its own case to be tuned separately.
    /// </summary>
    [JsonProperty("base_destroy")]
    public BaseDestroyModel BaseDestroy { get; set; } = new();

    [JsonProperty("resource_hunting")]
    public ResourceHuntingModel ResourceHunting { get; set; } = new();

    [JsonProperty("control_points")]
    public ControlPointsModel ControlPoints { get; set; } = new();

    [JsonProperty("tutorial")]
    public TutorialModel Tutorial { get; set; } = new();

    [JsonProperty("trial")]
    public TrialModel Trial { get; set; } = new();

    [JsonProperty("shooting")]
    public ShootingModel Shooting { get; set; } = new();

    [JsonProperty("move_zone")]
    public MoveZoneModel MoveZone { get; set; } = new();

    [JsonProperty("hiding_area")]
    public HidingAreaModel HidingArea { get; set; } = new();

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("interaction")]
    public InteractionModel Interaction { get; set; } = new();

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("render_queue")]
    public RenderQueueModel RenderQueue { get; set; } = new();

    [JsonProperty("vehicle")]
    public VehicleModel Vehicle { get; set; } = new();

    [JsonProperty("user_interface")]
    public UserInterfaceModel UserInterface { get; set; } = new();

    [JsonProperty("support")]
    public SupportModel Support { get; set; } = new();

    /// <summary>
    /// The type's name lacks the k, but this doesn't affect the config, which is matched by the key
    /// alone.
    /// </summary>
    [JsonProperty("joystick_attack")]
    public JoysticAttackModel JoystickAttack { get; set; } = new();

    [JsonProperty("aim_assist")]
    public AimAssistModel AimAssist { get; set; } = new();

    [JsonProperty("advantage_factor")]
    public AdvantageFactorModel AdvantageFactor { get; set; } = new();

    [JsonProperty("debug")]
    public DebugModel Debug { get; set; } = new();

    [JsonProperty("game_speed")]
    public GameSpeedModel GameSpeed { get; set; } = new();

    [JsonProperty("synchronization")]
    public SynchronizationModel Synchronization { get; set; } = new();

    [JsonProperty("chat")]
    public ChatModel Chat { get; set; } = new();

    [JsonProperty("social")]
    public SocialModel Social { get; set; } = new();

    [JsonProperty("championship")]
    public ChampionshipModel Championship { get; set; } = new();
}
