using Grimtread.Client.Bots.Nodes.Movement;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>Circles the nearest visible enemy in the safe area, and halts when an enemy is close ahead.</summary>
public class SimplePursuitAndPatrolEnemy : PatrolPositionWithStop
{
    /// <param name="delayAfterStop">How long the bot halts, in milliseconds.</param>
    public SimplePursuitAndPatrolEnemy(IBotEnvironment botEnvironment, long delayAfterStop) : base(botEnvironment, delayAfterStop)
    {
        SearchRadius = Config.Utility.PursuitAndPatrolEnemy.PatrolRadius;
        Target = new PursuitTarget(botEnvironment, enemy => Objects.IsInSafeArea(enemy.Position), onlyVisible: true);
    }

    protected PursuitTarget Target { get; }

    protected override Vector2 ObjectivePosition => Target.Position;

    protected override bool HasObjective() => Target.Refresh();
}
