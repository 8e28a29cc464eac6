using Vek.Core.Chance;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives to a random point around an objective. Succeeds on arrival and fails without an objective.</summary>
public abstract class PatrolPosition(IBotEnvironment botEnvironment) : MoveNode(botEnvironment)
{
    /// <summary>The radii of the ring around the objective in which random move points are chosen.</summary>
    protected Range<float> SearchRadius { get; set; } = new(4, 10);

    protected Vector2 MovePosition { get; set; }

    /// <summary>The position to patrol around. Valid only after <see cref="HasObjective"/> has returned true.</summary>
    protected abstract Vector2 ObjectivePosition { get; }

    public override void OnEnter()
    {
        base.OnEnter();
        if (HasObjective())
            MovePosition = GenerateMovePosition();
    }

    public override Result Process() => HasObjective() ? Drive() : Result.Fail;

    protected abstract bool HasObjective();

    protected virtual Vector2 GenerateMovePosition() => GetPatrolPointAround(ObjectivePosition);

    protected Result Drive()
    {
        if (!Mover.Move(MovePosition, direct: false))
            return Result.Running;

        MovePosition = GenerateMovePosition();
        return Result.Success;
    }

    protected Vector2 GetPatrolPointAround(Vector2 center) =>
        BotEnvironment.RandomPatrolPointFromCircle(center, SearchRadius.Min, SearchRadius.Max);

    /// <summary>Tries random points around the objective and returns the first reachable one, or null.</summary>
    protected Vector2? FindReachablePoint(int attempts)
    {
        for (var i = 0; i < attempts; i++)
        {
            var point = DrawPoint();
            if (BotEnvironment.IsReachable(point))
                return point;
        }

        return null;
    }

    /// <summary>Returns a reachable point around the objective, or the objective itself when three attempts find none.</summary>
    protected Vector2 FindReachablePointOrObjective(string logArea)
    {
        if (FindReachablePoint(attempts: 3) is { } point)
            return point;

        Log.Info(logArea + " :: direct target was set because random position unreachable");
        return ObjectivePosition;
    }

    protected virtual Vector2 DrawPoint() => Random.Instance.PointFromCircle(ObjectivePosition, SearchRadius.Min, SearchRadius.Max);
}
