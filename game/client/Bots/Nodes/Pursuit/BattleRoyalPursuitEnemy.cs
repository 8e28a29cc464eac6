namespace Grimtread.Client.Bots.Nodes.Pursuit;

public class BattleRoyalPursuitEnemy : SimplePursuitAndPatrolEnemy
{
    public BattleRoyalPursuitEnemy(IBotEnvironment botEnvironment) : base(botEnvironment, delayAfterStop: 1000)
    {
        RateOfRangeToStop = 0.4f;
        SearchRadius = new(2, 5);
    }
}
