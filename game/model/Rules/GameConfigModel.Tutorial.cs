/*
 * Describes the scripted first battle: which enemies drive in at which stage, the stats that
 * vehicles have there, and when and where extras appear. The initializers contain a complete
 * default script, so the battle is defined even without config data. Bots refer to a vehicle model
 * and a stage, and the stats list is keyed by the same models, so the two lists meet through the
 * model and not through a bot's id. The Enemy helper only shortens the default list; bots read
 * from JSON are filled property by property.
 */
using Grimtread.Model.Maps;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Geometry;

namespace Grimtread.Model.Rules;

public partial class GameConfigModel
{
    /// <summary>The first battle, which follows a script.</summary>
    [Serializable]
    public sealed class TutorialModel
    {
        /// <summary>
        /// The first entry appears at (-8, 22) and drives 9 units down to (-8, 13). The angles
        /// follow the direction of travel: 180 faces towards lower Y, and -90, used by bot 13,
        /// towards higher X. The first three bots share a stage and so belong to one group, while
        /// the others have a stage each.
        /// </summary>
        [JsonProperty("bots")]
        public List<Bot> Bots { get; set; } =
        [
            Enemy(10, VehicleConfig.Identifier.JeepJumper, (-8, 22), (-8, 13), 180, TutorialStageType.AimingAttack),
            Enemy(11, VehicleConfig.Identifier.JeepJumper, (8, 22), (8, 13), 180, TutorialStageType.AimingAttack),
            Enemy(12, VehicleConfig.Identifier.JeepMachineGun, (0, 22), (0, 13), 180, TutorialStageType.AimingAttack),
            Enemy(13, VehicleConfig.Identifier.Arty01, (-21, 32), (-6, 32), -90, TutorialStageType.AutoAttack),
            Enemy(15, VehicleConfig.Identifier.TankHeavy01, (0, 22), (0, 17), 180, TutorialStageType.BossAttack),
            Enemy(16, VehicleConfig.Identifier.AntiAircraft, (1.5f, 59), (1.5f, 47), 180, TutorialStageType.Ability),
        ];

        /// <summary>
        /// Stats belong to a model, not to a single bot: bots 10 and 11 are both JeepJumper and
        /// share one entry. Keep one entry per model, or it is unclear which applies. A multiplier
        /// of 0.3 turns 100 damage into 30.
        /// </summary>
        [JsonProperty("vehicles")]
        public List<Vehicle> Vehicles { get; set; } =
        [
            new() { VehicleIdentifier = VehicleConfig.Identifier.TankHeavy01, Health = 5000, DamageMultiplier = 0.3f },
            new() { VehicleIdentifier = VehicleConfig.Identifier.Arty01, Health = 500, DamageMultiplier = 0.5f },
            new() { VehicleIdentifier = VehicleConfig.Identifier.JeepMachineGun, Health = 500, DamageMultiplier = 0.5f },
            new() { VehicleIdentifier = VehicleConfig.Identifier.JeepJumper, Health = 500, DamageMultiplier = 0.5f },
        ];

        /// <summary>
        /// Lies beyond the finish points of the enemies before the Ability stage, at most Y 32, and
        /// short of that stage's finish at Y 47.
        /// </summary>
        [JsonProperty("booster_drop_position")]
        public Vector2 BoosterDropPosition { get; set; } = new(1.35f, 35);

        /// <summary>The id of the bot that drops the booster when it is destroyed.</summary>
        [JsonProperty("booster_drop_from_bot_id")]
        public int BoosterDropVehicleId { get; set; } = 14;

        /// <summary>The time limit of the first battle in seconds, unlike the other 64-bit times.</summary>
        [JsonProperty("max_first_battle_time")]
        public long MaxFirstBattleTime { get; set; } = 90;

        [JsonProperty("show_moving_pointers_delay")]
        public float ShowMovingPointersDelay { get; set; } = 10;

        /// <summary>The kind of first battle. There is only one.</summary>
        [JsonProperty("tutorial_type")]
        public TutorialType TutorialType { get; set; }

        /// <summary>
        /// Must stay static, because a property initializer can't call an instance method. It gives
        /// both points the same angle, so an enemy that should end up facing another way needs its
        /// Bot written out in full.
        /// </summary>
        private static Bot Enemy(
            int id, VehicleConfig.Identifier model, (float X, float Y) from, (float X, float Y) to, float angle, TutorialStageType stage) =>
            new()
            {
                Identifier = id,
                VehicleIdentifier = model,
                SpawnPoint = new MapConfig.SpawnPoint { X = from.X, Y = from.Y, Angle = angle },
                FinishPoint = new MapConfig.SpawnPoint { X = to.X, Y = to.Y, Angle = angle },
                TutorialStage = stage,
            };

        /// <summary>An enemy that drives in at its stage.</summary>
        [Serializable]
        public sealed class Bot
        {
            /// <summary>
            /// Must be unique in the list, as BoosterDropVehicleId picks a bot by this number.
            /// </summary>
            [JsonProperty("id")]
            public int Identifier { get; set; }

            [JsonProperty("vehicle")]
            public VehicleConfig.Identifier VehicleIdentifier { get; set; }

            /// <summary>
            /// Starts as an empty point instead of null, so a bot whose JSON omits the key still
            /// has one to read.
            /// </summary>
            [JsonProperty("spawn_point")]
            public MapConfig.SpawnPoint SpawnPoint { get; set; } = new();

            [JsonProperty("finish_point")]
            public MapConfig.SpawnPoint FinishPoint { get; set; } = new();

            /// <summary>
            /// Several bots may name the same stage, as the three AimingAttack enemies do.
            /// </summary>
            [JsonProperty("tutorial_stage")]
            public TutorialStageType TutorialStage { get; set; }
        }

        /// <summary>A vehicle's stats for the tutorial battle only.</summary>
        [Serializable]
        public sealed class Vehicle
        {
            [JsonProperty("vehicle")]
            public VehicleConfig.Identifier VehicleIdentifier { get; set; }

            [JsonProperty("health")]
            public int Health { get; set; }

            [JsonProperty("damage_multiplier")]
            public float DamageMultiplier { get; set; }
        }
    }
}
