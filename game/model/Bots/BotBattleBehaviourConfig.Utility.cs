/*
 * Holds the scores by which a bot ranks its possible actions, as plain data that Newtonsoft.Json
 * fills. UtilityModel owns one sub-model per action, each created with defaults, so a key absent
 * from the JSON keeps the value given here. Five of the actions share EnemyModel, whose
 * constructor takes three scores ordered from far to near. A score has meaning only next to the
 * others, so changing one moves its action's rank against the rest. Make, Hardest and Defaults in
 * BotDifficulty overwrite part of these values for the built-in difficulties.
 */
using Newtonsoft.Json;
using Vek.Core.Collections;

namespace Grimtread.Model.Bots;

public partial class BotBattleBehaviourConfig
{
    /// <summary>The utility scores of a bot's possible actions. The highest score wins.</summary>
    [Serializable]
    public sealed class UtilityModel
    {
        /// <summary>
        /// Make turns retreating off by clearing IsActive on this object. Level 3, level 4 and the
        /// hardest difficulty then assign a new RetreatModel, which brings IsActive back to true
        /// along with the other defaults.
        /// </summary>
        [JsonProperty("retreat")]
        public RetreatModel Retreat { get; set; } = new();

        [JsonProperty("attack_base")]
        public AttackBaseModel AttackBase { get; set; } = new();

        [JsonProperty("pursuit_enemy")]
        public PursuitEnemyModel PursuitEnemy { get; set; } = new();

        [JsonProperty("pursuit_and_patrol_enemy")]
        public PursuitAndPatrolEnemyModel PursuitAndPatrolEnemy { get; set; } = new();

        [JsonProperty("advance")]
        public AdvanceModel Advance { get; set; } = new();

        [JsonProperty("patrol_resource_spawn")]
        public PatrolResourceSpawnModel PatrolResourceSpawn { get; set; } = new();

        [JsonProperty("take_resource")]
        public TakeResourceModel TakeResource { get; set; } = new();

        [JsonProperty("take_powerup")]
        public TakePowerUpModel TakePowerUp { get; set; } = new();

        [JsonProperty("patrol_powerup_box")]
        public PatrolPowerUpBoxModel PatrolPowerUpBox { get; set; } = new();

        [JsonProperty("take_control_point")]
        public TakeControlPointModel TakeControlPoint { get; set; } = new();
    }

    [Serializable]
    public sealed class RetreatModel
    {
        [JsonProperty("is_active")]
        public bool IsActive { get; set; } = true;

        /// <summary>Score per resource that the bot would lose.</summary>
        [JsonProperty("resource_value")]
        public float ResourceValue { get; set; } = 10;

        /// <summary>The magazine fraction below which the bottom value applies; above it, the upper value.</summary>
        [JsonProperty("ammo_ratio")]
        public float AmmoRatio { get; set; } = 0.3f;

        [JsonProperty("ammo_ratio_bottom_value")]
        public float AmmoRatioBottomValue { get; set; } = 50;

        /// <summary>
        /// Starts at 0, so by default a magazine at 50% scores 0 here, while one at 20%, below the
        /// 0.3 limit, scores 50.
        /// </summary>
        [JsonProperty("ammo_ratio_upper_value")]
        public float AmmoRatioUpperValue { get; set; }

        /// <summary>The health fraction below which the bottom value applies; above it, the upper value.</summary>
        [JsonProperty("hp_ratio")]
        public float HpRatio { get; set; } = 0.5f;

        [JsonProperty("hp_ratio_bottom_value")]
        public float HpRatioBottomValue { get; set; } = 30;

        [JsonProperty("hp_ratio_upper_value")]
        public float HpRatioUpperValue { get; set; }
    }

    /// <summary>
    /// With the defaults, a base in view (140) outranks pursuing an enemy in view (120) but not one
    /// that is near (200).
    /// </summary>
    [Serializable]
    public sealed class AttackBaseModel
    {
        [JsonProperty("base_in_view_range")]
        public float BaseInViewRange { get; set; } = 140;

        [JsonProperty("base_out_of_view_range")]
        public float BaseOutOfViewRange { get; set; } = 50;
    }

    /// <summary>The scores of an action by the distance to the enemy.</summary>
    [Serializable]
    public abstract class EnemyModel
    {
        protected EnemyModel(float outOfView, float inView, float near) => Set(outOfView, inView, near);

        [JsonProperty("enemy_out_of_view_range")]
        public float EnemyOutOfViewRange { get; set; }

        [JsonProperty("enemy_in_view_range")]
        public float EnemyInViewRange { get; set; }

        [JsonProperty("enemy_in_near_range")]
        public float EnemyInNearRange { get; set; }

        /// <summary>
        /// Assigns the three scores together and leaves the derived classes' own settings, such as
        /// PatrolRadius, untouched. All arguments are floats, so the compiler won't catch a swapped
        /// order.
        /// </summary>
        public void Set(float outOfView, float inView, float near) =>
            (EnemyOutOfViewRange, EnemyInViewRange, EnemyInNearRange) = (outOfView, inView, near);
    }

    [Serializable]
    public sealed class PursuitEnemyModel() : EnemyModel(0, 120, 200);

    /// <summary>
    /// Starts with the same scores as PursuitEnemyModel, so the two tie until one is changed. Make
    /// separates them by setting plain pursuit to 0 and this one to 120, 180 and 200.
    /// </summary>
    [Serializable]
    public sealed class PursuitAndPatrolEnemyModel() : EnemyModel(0, 120, 200)
    {
        /// <summary>The distance at which the bot circles the enemy.</summary>
        [JsonProperty("patrol_radius")]
        public Range<float> PatrolRadius { get; set; } = new(3, 7);

        [JsonProperty("target_proximity_ratio")]
        public float TargetProximityRatio { get; set; } = 0.5f;

        /// <summary>Angle of the retreat sector in degrees.</summary>
        [JsonProperty("retreat_sector")]
        public float RetreatSector { get; set; } = 30;
    }

    /// <summary>
    /// Falls as the enemy gets closer, the reverse of pursuit: out of view, advancing wins by 120
    /// to 0; in view, it loses by 50 to 120.
    /// </summary>
    [Serializable]
    public sealed class AdvanceModel() : EnemyModel(120, 50, 0);

    [Serializable]
    public sealed class PatrolResourceSpawnModel() : EnemyModel(120, 50, 50);

    [Serializable]
    public sealed class TakeResourceModel
    {
        /// <summary>
        /// Unlike the enemy scores, these belong to the resource's own distance. By default a
        /// resource in view (150) beats pursuing an enemy in view (120), and a near one (500) beats
        /// pursuing a near enemy (200).
        /// </summary>
        [JsonProperty("res_out_of_view_range")]
        public float ResourceOutOfViewRange { get; set; } = 50;

        [JsonProperty("res_in_view_range")]
        public float ResourceInViewRange { get; set; } = 150;

        [JsonProperty("res_in_near_range")]
        public float ResourceInNearRange { get; set; } = 500;
    }

    [Serializable]
    public sealed class TakePowerUpModel
    {
        [JsonProperty("powerup_out_of_view_range")]
        public float PowerUpOutOfViewRange { get; set; } = 50;

        [JsonProperty("powerup_in_view_range")]
        public float PowerUpInViewRange { get; set; } = 60;

        /// <summary>
        /// Beats a near resource by 600 to 500 with the defaults, but loses to a near control point
        /// in the built-in difficulties, where that scores 800 to 1500.
        /// </summary>
        [JsonProperty("powerup_in_near_range")]
        public float PowerUpInNearRange { get; set; } = 600;
    }

    [Serializable]
    public sealed class PatrolPowerUpBoxModel
    {
        [JsonProperty("powerup_box_out_of_view_range")]
        public float PowerUpBoxOutOfViewRange { get; set; }

        [JsonProperty("powerup_box_in_view_range")]
        public float PowerUpBoxInViewRange { get; set; } = 20;

        [JsonProperty("powerup_box_in_near_range")]
        public float PowerUpBoxInNearRange { get; set; } = 50;
    }

    /// <summary>
    /// Reuses EnemyModel for its three scores, though Make passes them as the scores of the control
    /// point's distance, so the inherited "enemy_" keys apply to the point here. Set doesn't reach
    /// the two settings below, so the built-in difficulties keep 250 and 0.8.
    /// </summary>
    [Serializable]
    public sealed class TakeControlPointModel() : EnemyModel(100, 50, 50)
    {
        [JsonProperty("team_score_threshold")]
        public float TeamScoreThreshold { get; set; } = 250;

        [JsonProperty("base_easy_team_modifier")]
        public float BaseEasyTeamModifier { get; set; } = 0.8f;
    }
}
