using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>A watchdog node beside a movement node: it fails, ending the branch, when the bot has been slow for 1.5 seconds.</summary>
public sealed class CheckFreeze(IBotEnvironment botEnvironment) : EndPoint
{
    private const long FreezeTimeInMs = 1500;
    private const float MaxFrozenSqrSpeed = 10;

    private readonly Stopwatch _freezeTimer = new();

    public override void OnEnter() => _freezeTimer.Start();

    public override void OnExit() => _freezeTimer.Reset();

    public override Result Process()
    {
        if (botEnvironment.GetSelf().InstantVelocity.SqrLength > MaxFrozenSqrSpeed)
        {
            _freezeTimer.Reset();
            return Result.Running;
        }

        _freezeTimer.Start();
        if (_freezeTimer.ElapsedMilliseconds <= FreezeTimeInMs)
            return Result.Running;

        _freezeTimer.Reset();
        return Result.Fail;
    }
}
