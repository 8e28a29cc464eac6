namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores highest of all while the bot is outside the safe area.</summary>
public sealed class PatrolSafeZoneUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => BotEnvironment.IsSafe() ? ByStatus(Status, outOfView: 50, inView: 0, near: 0) : 10000;
}
