using Grimtread.Model.Bots;

namespace Grimtread.Client.Bots.Scoring;

/// <summary>
/// Scores capturing a control point. In an easy battle the player's enemies capture less, and not at all while the score is close.
/// </summary>
public sealed class TakeControlPointUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    private const float NoEnemyWeight = 600;

    public override float UtilityValue
    {
        get
        {
            if (Enemies.IsNearRealPlayerSaveZone())
                return 0;

            var weights = Config.Utility.TakeControlPoint;
            return ByStatus(Status, NoEnemyWeight, weights.EnemyInViewRange, weights.EnemyInNearRange) * GetPriorityModifier(weights);
        }
    }

    private float GetPriorityModifier(BotBattleBehaviourConfig.TakeControlPointModel model)
    {
        var world = BotEnvironment.WorldData;
        if (!world.IsEasyMode || Self.TeamIndex == world.HeroTeamIndex)
            return 1;

        var scores = BotEnvironment.TeamsScore;
        var heroScore = scores.GetValueOrDefault(world.HeroTeamIndex);
        var lead = heroScore - scores.GetValueOrDefault(Self.TeamIndex);
        return heroScore > model.TeamScoreThreshold && lead < model.TeamScoreThreshold ? 0 : model.BaseEasyTeamModifier;
    }
}
