/*
 * Scores cover in steps: the hiding place must lie in the safe area, then a visible enemy makes
 * health and distance decide, and the spawn positions count only with no enemy in sight.
 */
using Grimtread.Client.Bots.Perception;
using Vek.Core.Logging;

namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores taking cover: when badly hurt near an enemy, or to recover outside the enemy's half of the map.</summary>
public class HideUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    private const float CriticalHealthRatio = 0.3f;
    private const float HurtHealthRatio = 0.7f;
    private const float MinSpawnSqrDistanceRatio = 0.8f;

    public override float UtilityValue
    {
        get
        {
            var map = BotEnvironment.MapProvider;
            if (!Objects.IsInSafeArea(map.GetHidingPosition(Self.Position)))
                return 0;

            // From 30 percent health up, a visible enemy makes cover worth 0.
            if (Status is var status and not EnemyStatus.NoEnemy)
                return Self.HealthRatio < CriticalHealthRatio ? ByStatus(status, outOfView: 0, inView: 400, near: 600) : 0;

            if (map.OwnSpawnPositions is not [var ownSpawn, ..] || map.EnemySpawnPositions is not [var enemySpawn, ..])
            {
                Log.Error("hide utility :: no spawn positions");
                return 0;
            }

            // The distances are squared, so 0.8 means about 0.89 in plain distance: 45 to the
            // enemy spawn and 50 to the own one give 0.81, which passes.
            var spawnRatio = BotEnvironment.SqrDistanceTo(enemySpawn) / BotEnvironment.SqrDistanceTo(ownSpawn);
            return Self.HealthRatio < HurtHealthRatio && spawnRatio > MinSpawnSqrDistanceRatio ? 200 : 50;
        }
    }
}
