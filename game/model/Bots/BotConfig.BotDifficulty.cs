using Newtonsoft.Json;
using Vek.Core.Collections;

namespace Grimtread.Model.Bots;

public partial class BotConfig
{
    [Serializable]
    public sealed partial class BotDifficulty
    {
        [JsonProperty("difficulty")]
        public Level DifficultyLevel { get; set; } = Level.Level1;

        [JsonProperty("behaviour")]
        public BotBattleBehaviourConfig BattleBehaviourConfig { get; set; } = new();

        /// <summary>Returns the built-in difficulties, used when the file lists none.</summary>
        public static List<BotDifficulty> Defaults()
        {
            var level3 = Make(Level.Level3, check: 0.3f, view: 25, shot: 0.8f, ability: new(6000, 8000), point: (100, 500, 900));
            level3.BattleBehaviourConfig.Utility.Retreat = new() { HpRatio = 0.15f };

            var level4 = Make(Level.Level4, check: 0.3f, view: 25, shot: 0.6f, ability: new(5000, 7000), point: (300, 600, 1500));
            level4.BattleBehaviourConfig.Utility.Retreat = new() { HpRatio = 0.2f };
            level4.BattleBehaviourConfig.Utility.PursuitAndPatrolEnemy.PatrolRadius = new(6, 10);

            var ioTutorial = Make(
                Level.IOTutorial, check: 0.6f, view: 20, shot: IOShootDelay, ability: new(5000, 7000), point: (100, 400, 800));
            ioTutorial.BattleBehaviourConfig.ShootDeviationAngle = 2;

            var io = Make(Level.IO, check: 0.4f, view: 25, shot: IOShootDelay, ability: new(5000, 7000), point: (100, 500, 900));
            io.BattleBehaviourConfig.ShootDeviationAngle = 2;

            return
            [
                Make(Level.Level1, check: 0.6f, view: 20, shot: 1.5f, ability: new(9000, 10_000), point: (100, 400, 800)),
                Make(Level.Level2, check: 0.4f, view: 25, shot: 1, ability: new(8000, 10_000), point: (100, 500, 900)),
                level3,
                level4,
                Hardest(),
                ioTutorial,
                io,
            ];
        }

        /// <summary>
        /// Creates a difficulty whose bots circle the enemy instead of chasing it, never retreat, and advance while no enemy is in view.
        /// </summary>
        /// <param name="check">Seconds between two target checks.</param>
        /// <param name="view">The view range.</param>
        /// <param name="shot">The delay before a shot, in seconds.</param>
        /// <param name="ability">The delay before using the ability, in milliseconds.</param>
        /// <param name="point">The score of a control point: out of view, in view, near.</param>
        private static BotDifficulty Make(
            Level level, float check, float view, float shot, Range<int> ability, (float Far, float Seen, float Near) point)
        {
            var behaviour = new BotBattleBehaviourConfig
            {
                CheckTargetPeriod = check,
                ViewRange = view,
                FirstShootDelay = shot,
                CommonShootDelay = shot,
                DelayBeforeAbility = ability,
            };
            behaviour.Utility.Retreat.IsActive = false;
            behaviour.Utility.PursuitEnemy.Set(0, 0, 0);
            behaviour.Utility.PursuitAndPatrolEnemy.Set(120, 180, 200);
            behaviour.Utility.PursuitAndPatrolEnemy.PatrolRadius = new(5, 10);
            behaviour.Utility.Advance.Set(60, 0, 0);
            behaviour.Utility.TakeControlPoint.Set(point.Far, point.Seen, point.Near);
            return new BotDifficulty { DifficultyLevel = level, BattleBehaviourConfig = behaviour };
        }

        /// <summary>
        /// Creates the hardest difficulty: a shorter view range, but fast and accurate shots; it keeps its distance and retreats.
        /// </summary>
        private static BotDifficulty Hardest()
        {
            var bot = Make(Level.Level5, check: 0.2f, view: 18, shot: 0.27f, ability: new(3000, 5000), point: (300, 600, 1500));
            var behaviour = bot.BattleBehaviourConfig;
            behaviour.NearRange = 7;
            behaviour.CommonShootDelay = 0.28f;
            behaviour.ShootDeviationAngle = 5;
            behaviour.Utility.Retreat = new() { ResourceValue = 40, AmmoRatioBottomValue = 10, HpRatio = 0.2f, HpRatioBottomValue = 20 };
            behaviour.Utility.PursuitEnemy.Set(0, 0, 50);
            behaviour.Utility.PursuitAndPatrolEnemy.Set(20, 67, 200);
            behaviour.Utility.PursuitAndPatrolEnemy.PatrolRadius = new(12, 14);
            behaviour.Utility.Advance.Set(60, 22.33f, 0);
            return bot;
        }
    }
}
