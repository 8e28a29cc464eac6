/*
 * Holds the settings of battle royal, its tutorial and the wave mode, and computes nothing itself.
 * The two full modes build on a shared abstract base that supplies the power-up lists, while the
 * tutorial class stands alone with just the values that differ. Json.NET fills the properties by
 * the keys in their attributes. A key absent from the config leaves the initializer's value, or
 * zero or false where there is no initializer. The keys, not the property names, are therefore the
 * contract with the config data.
 */
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;

namespace Grimtread.Model.Rules;

/// <summary>The modes in which vehicles grow stronger during the battle.</summary>
public partial class GameConfigModel
{
    /// <summary>
    /// The bonus per power-up: a fraction of the vehicle's base value, plus a fixed amount. A list's last entry applies to all further
    /// power-ups.
    /// </summary>
    [Serializable]
    public abstract class PowerUpModeModel : GameModeModelBase
    {
        /// <summary>
        /// With a base health of 2000, the first power-up adds 2000 * 0.1 plus the first health
        /// delta of 0, so 200. A fifth power-up has no entry of its own and takes the fourth. Keep
        /// at least one entry, or there is no last one to repeat.
        /// </summary>
        [JsonProperty("power_up_health_factor_improvements")]
        public List<float> PowerUpHealthFactorImprovements { get; set; } = [0.1f, 0.1f, 0.1f, 0.1f];

        [JsonProperty("power_up_ability_factor_improvements")]
        public List<float> PowerUpAbilityFactorImprovements { get; set; } = [0.1f, 0.1f, 0.1f, 0.1f];

        [JsonProperty("power_up_damage_factor_improvements")]
        public List<float> PowerUpDamageFactorImprovements { get; set; } = [0.1f, 0.1f, 0.1f, 0.1f];

        /// <summary>
        /// The single 0 covers every power-up by the last-entry rule, so by default only the
        /// factors add health. The list may be shorter or longer than the factor list, because each
        /// runs out on its own.
        /// </summary>
        [JsonProperty("power_up_health_delta_improvements")]
        public List<int> PowerUpHealthDeltaImprovements { get; set; } = [0];

        [JsonProperty("power_up_ability_delta_improvements")]
        public List<int> PowerUpAbilityDeltaImprovements { get; set; } = [0];

        [JsonProperty("power_up_damage_delta_improvements")]
        public List<int> PowerUpDamageDeltaImprovements { get; set; } = [0];
    }

    /// <summary>One stage of the shrinking safe zone.</summary>
    [Serializable]
    public sealed class DeathAreaMovingTiming
    {
        /// <summary>
        /// Entered separately from the previous stage's FinalRadius; the two should be equal, or
        /// the zone's edge jumps between the stages.
        /// </summary>
        [JsonProperty("initial_radius")]
        public float InitialRadius { get; set; }

        /// <summary>
        /// Has no initializer, so a stage that omits the key ends at radius 0, which leaves no
        /// zone.
        /// </summary>
        [JsonProperty("final_radius")]
        public float FinalRadius { get; set; }

        /// <summary>
        /// A stage from radius 60 to 40 with a moving time of 10 shrinks by 2 units per second on
        /// average.
        /// </summary>
        [JsonProperty("moving_time")]
        public float MovingTime { get; set; }
    }

    /// <summary>
    /// Read this section through GameConfigModel.BattleRoyal: GameConfigStorage.GetGameMode can't
    /// return it, although the type derives from the mode base class.
    /// </summary>
    [Serializable]
    public sealed class BattleRoyalModel : PowerUpModeModel
    {
        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("player_respawn_time")]
        public float PlayerRespawnTime { get; set; } = 15;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("killer_window_show_time")]
        public float KillerWindowShowTime { get; set; } = 3;

        /// <summary>
        /// Separate from the wave mode's setting of the same key, as the shared base holds only
        /// power-up lists. A change here leaves that mode's 1500 as it is.
        /// </summary>
        [JsonProperty("container_health")]
        public int ContainerHealth { get; set; } = 4800;

        [JsonProperty("container_size_x")]
        public float ContainerSizeX { get; set; } = 2;

        [JsonProperty("container_size_y")]
        public float ContainerSizeY { get; set; } = 2;

        [JsonProperty("size_radius")]
        public float SizeRadius { get; set; } = 2;

        [JsonProperty("power_up_drop_divider")]
        public int PowerUpDropDivider { get; set; } = 3;

        [JsonProperty("power_up_drop_adder")]
        public int PowerUpDropAdder { get; set; } = 1;

        [JsonProperty("power_up_drop_max")]
        public int PowerUpDropMax { get; set; } = 2;

        /// <summary>
        /// Starts empty, so the zone has no stages until the config lists them.
        /// </summary>
        [JsonProperty("death_area_moving_timings")]
        public List<DeathAreaMovingTiming> DeathMovingAreaTimings { get; set; } = [];

        /// <summary>Damage per period outside the zone, as a fraction of the maximum health.</summary>
        [JsonProperty("death_area_damage_percent")]
        public float DeathAreaDamagePercent { get; set; } = 0.3f;

        /// <summary>
        /// Works together with DeathAreaDamagePercent: at 0.3 per 1 second, a vehicle at full
        /// health has a tenth left after three periods and is destroyed by the fourth, unless it
        /// heals.
        /// </summary>
        [JsonProperty("death_area_damage_period")]
        public float DeathAreaDamagePeriod { get; set; } = 1;
    }

    /// <summary>The settings in which the battle royal tutorial differs from the regular mode.</summary>
    [Serializable]
    public sealed class BattleRoyalTutorialModel
    {
        /// <summary>
        /// A list of its own, not merged here with the one in BattleRoyalModel, so it must describe
        /// all the tutorial's stages.
        /// </summary>
        [JsonProperty("death_area_moving_timings")]
        public List<DeathAreaMovingTiming> DeathMovingAreaTimings { get; set; } = [];

        /// <summary>
        /// The key is spelled "aria", unlike the property. Config data must use that spelling, or
        /// the value stays at 0.5.
        /// </summary>
        [JsonProperty("death_aria_damage_hero_gain")]
        public float DeathAreaDamageHeroGain { get; set; } = 0.5f;

        /// <summary>
        /// As a factor, 0.1 turns a hit of 50 into 5.
        /// </summary>
        [JsonProperty("simple_enemy_damage_gain")]
        public float SimpleEnemyDamageGain { get; set; } = 0.1f;
    }

    /// <summary>The wave mode. Tables are keyed by wave and in ascending order.</summary>
    [Serializable]
    public sealed class BattleIOModel : PowerUpModeModel
    {
        [JsonProperty("bot_shoot_delay")]
        public float BotShootDelay { get; set; } = 5;

        /// <summary>The enemies' damage factor, indexed by how many battles of this mode the player has played.</summary>
        [JsonProperty("game_index_damage_factor")]
        public List<float> GameIndexDamageFactor { get; set; } = [];

        /// <summary>
        /// Indexed like GameIndexDamageFactor, so entry 0 is for a player who has not played this
        /// mode yet. The two lists are filled separately and can differ in length.
        /// </summary>
        [JsonProperty("game_index_health_factor")]
        public List<float> GameIndexHealthFactor { get; set; } = [];

        /// <summary>
        /// JSON object keys are strings, which Json.NET converts to the wave number: {"1": 5} gives
        /// wave 1 the value 5.
        /// </summary>
        [JsonProperty("gold_for_kills_in_wave")]
        public Dictionary<int, int> GoldForKillsInWave { get; set; } = [];

        [JsonProperty("trophies_bonus")]
        public Dictionary<int, int> TrophiesBonus { get; set; } = [];

        /// <summary>
        /// One amount instead of a table by wave, so it applies whatever the wave reached.
        /// </summary>
        [JsonProperty("gold_bonus_tutorial")]
        public int GoldBonusTutorial { get; set; } = 20;

        [JsonProperty("gold_bonus")]
        public Dictionary<int, int> GoldBonus { get; set; } = [];

        [JsonProperty("exp_bonus")]
        public Dictionary<int, int> ExpBonus { get; set; } = [];

        [JsonProperty("bots_ability_load_factor")]
        public float BotsAbilityLoadFactor { get; set; } = 1;

        /// <summary>
        /// Off unless the config turns it on, as a bool without an initializer is false.
        /// </summary>
        [JsonProperty("respawn_chest")]
        public bool RespawnChest { get; set; }

        [JsonProperty("tutorial_waves")]
        public int TutorialWaves { get; set; } = 3;

        /// <summary>Seconds between two waves.</summary>
        [JsonProperty("wave_sleep_time")]
        public float WaveSleepTime { get; set; } = 3;

        [JsonProperty("wave_end_spawn_health")]
        public int WaveEndSpawnHealth { get; set; } = 2;

        [JsonProperty("wave_end_spawn_power_up")]
        public int WaveEndSpawnPowerUp { get; set; } = 2;

        [JsonProperty("wave_end_spawn_booster")]
        public int WaveEndSpawnBooster { get; set; } = 2;

        /// <summary>
        /// Equal to WaveEndSpawnDistanceFactorEnd by default, so the range between them has no
        /// width until one of the two is changed.
        /// </summary>
        [JsonProperty("wave_end_spawn_distance_factor_start")]
        public float WaveEndSpawnDistanceFactorStart { get; set; } = 2;

        [JsonProperty("wave_end_spawn_distance_factor_end")]
        public float WaveEndSpawnDistanceFactorEnd { get; set; } = 2;

        /// <summary>Whether enemies come in waves rather than one after another.</summary>
        [JsonProperty("is_waves")]
        public bool IsWaves { get; set; }

        /// <summary>
        /// Empty by default, so look waves up with TryGetValue: the indexer throws for a wave
        /// without an entry.
        /// </summary>
        [JsonProperty("enemies_count")]
        public Dictionary<int, int> EnemiesCount { get; set; } = [];

        /// <summary>
        /// An integer, unlike WaveSleepTime, so only whole seconds can be set.
        /// </summary>
        [JsonProperty("respawn_time")]
        public int RespawnTime { get; set; } = 2;

        [JsonProperty("booster_respawn_time")]
        public int BoosterRespawnTime { get; set; } = 5;

        [JsonProperty("health_restore_factor")]
        public float HealthRestoreFactor { get; set; } = 0.1f;

        [JsonProperty("power_up_drop")]
        public int PowerUpDrop { get; set; } = 1;

        [JsonProperty("health_drop")]
        public int HealthDrop { get; set; } = 1;

        [JsonProperty("booster_drop")]
        public int BoosterDrop { get; set; } = 1;

        [JsonProperty("container_health")]
        public int ContainerHealth { get; set; } = 1500;

        [JsonProperty("container_size_x")]
        public float ContainerSizeX { get; set; } = 2;

        [JsonProperty("container_size_y")]
        public float ContainerSizeY { get; set; } = 2;

        /// <summary>The first wave in which each vehicle appears.</summary>
        [JsonProperty("available_vehicles_on_waves")]
        public Dictionary<VehicleConfig.Identifier, int> AvailableVehiclesOnWaves { get; set; } = [];
    }
}
