using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>Closes in on the nearest enemy, unless the bot's vehicle fights better from a distance.</summary>
public class BattleRoyalPursuitEnemy : SimplePursuitAndPatrolEnemy
{
    public BattleRoyalPursuitEnemy(IBotEnvironment botEnvironment) : base(botEnvironment, delayAfterStop: 1000)
    {
        RateOfRangeToStop = 0.4f;
        SearchRadius = new(2, 5);
        if (botEnvironment.ActiveCharacter is { Standoff: { } standoff, Range: var range })
        {
            RateOfRangeToStop = standoff.Max;
            SearchRadius = new(standoff.Min * range, standoff.Max * range);
        }
    }

    // At a distance from its enemy, a bot could be far outside the safe area.
    protected override Vector2 GenerateMovePosition()
    {
        var point = base.GenerateMovePosition();
        return Self.Standoff == null || Objects.IsInSafeArea(point) ? point : Map.GetPatrolPosition(point);
    }
}
