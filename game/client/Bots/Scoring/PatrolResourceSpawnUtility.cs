/*
 * Weighs patrolling the resource spawns by the nearest visible enemy's distance band.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class PatrolResourceSpawnUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByStatus(Status, Config.Utility.PatrolResourceSpawn);
}
