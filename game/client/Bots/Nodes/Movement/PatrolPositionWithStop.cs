using Grimtread.Client.Bots.Characters;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>A patrol that halts for an enemy ahead and, after a delay, heads for a point near the bot instead.</summary>
public abstract class PatrolPositionWithStop : PatrolPosition
{
    private const int PositionMaxAttemptCount = 5;
    private const float AheadAngle = 50;

    private readonly long _delayAfterStop;
    private readonly Stopwatch _waitTimer = new();
    private readonly Func<ICharacter, bool> _isAhead;

    /// <param name="delayAfterStop">How long the bot halts, in milliseconds.</param>
    protected PatrolPositionWithStop(IBotEnvironment botEnvironment, long delayAfterStop) : base(botEnvironment)
    {
        _delayAfterStop = delayAfterStop;
        _isAhead = IsAhead;
    }

    /// <summary>The fraction of the weapon range within which an enemy ahead stops the bot.</summary>
    protected float RateOfRangeToStop { get; init; } = 0.6f;

    public override void OnExit()
    {
        base.OnExit();
        _waitTimer.Stop();
    }

    public override Result Process()
    {
        if (!HasObjective() || !Objects.IsInSafeArea(ObjectivePosition))
            return Result.Fail;

        if (Enemies.GetNearestEnemy(Self.Range * RateOfRangeToStop, _isAhead, onlyVisible: true) == null)
            return Drive();

        Mover.Stop();
        if (!_waitTimer.IsRunning)
            _waitTimer.Restart();

        if (_waitTimer.ElapsedMilliseconds >= _delayAfterStop)
        {
            MovePosition = GetPatrolPointAround(Self.Position);
            _waitTimer.Stop();
        }

        return Result.Running;
    }

    protected override Vector2 GenerateMovePosition() => FindReachablePoint(PositionMaxAttemptCount) ?? base.GenerateMovePosition();

    private bool IsAhead(ICharacter enemy) => Vector2.Angle(MovePosition - Self.Position, enemy.Position - Self.Position) < AheadAngle;
}
