/*
 * Pursues with a stop ratio of 0.1 to 0.3, drawn once per node.
 */
namespace Grimtread.Client.Bots.Nodes.Pursuit;

public class IOPursuitEnemy : SimplePursuitAndPatrolEnemy
{
    public IOPursuitEnemy(IBotEnvironment botEnvironment) : base(botEnvironment, delayAfterStop: 1000)
    {
        RateOfRangeToStop = Random.Instance.Range(0.1f, 0.3f);
        SearchRadius = new(7, 10);
    }
}
