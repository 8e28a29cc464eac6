using Vek.Core.Geometry;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>
/// Drives once to the nearest advance point that no other bot has taken. Vehicles that start side by side would otherwise crowd the same
/// way out.
/// </summary>
public sealed class SpreadOut(IBotEnvironment botEnvironment) : MoveNode(botEnvironment)
{
    private Vector2? _goal;
    private bool _isCompleted;

    public override void OnEnter()
    {
        base.OnEnter();
        if (!_isCompleted)
            _goal = TakeGoal();
    }

    public override void OnExit()
    {
        base.OnExit();
        (_goal, _isCompleted) = (null, true);
    }

    public override Result Process() =>
        _goal is { } goal && !Mover.Move(goal, direct: false) ? Result.Running : Result.Success;

    private Vector2? TakeGoal()
    {
        var taken = BotEnvironment.WorldData.FirstGoals;
        var free = Map.GetAdvancePoints().Where(point => !taken.Contains(point)).ToList();
        if (free.Count == 0)
            return null;

        var goal = free.MinBy(BotEnvironment.SqrDistanceTo);
        taken.Add(goal);
        return goal;
    }
}
