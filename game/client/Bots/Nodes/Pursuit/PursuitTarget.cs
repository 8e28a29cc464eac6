using Grimtread.Client.Bots.Characters;
using Vek.Core.Geometry;
using Vek.Core.Time;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>The enemy that a node pursues. It is kept while it is valid, for at most the check period.</summary>
public sealed class PursuitTarget(IBotEnvironment botEnvironment, Func<ICharacter, bool> isSuitable, bool onlyVisible)
{
    private readonly Stopwatch _checkTargetTimer = Stopwatch.StartNew();
    private ICharacter? _target;

    public long CheckPeriodInMs { get; set; } = TimeInfo.ToMilliseconds(botEnvironment.BotBehaviourConfig.CheckTargetPeriod);

    /// <summary>The target's position. Valid only after <see cref="Refresh"/> has returned true.</summary>
    public Vector2 Position => _target!.Position;

    /// <summary>Searches again if that is due, and returns whether there is a target.</summary>
    public bool Refresh()
    {
        if (_target is { IsValid: true } && _checkTargetTimer.ElapsedMilliseconds <= CheckPeriodInMs)
            return true;

        _checkTargetTimer.Restart();
        _target = botEnvironment.EnemyProvider.GetNearestEnemy(float.MaxValue, isSuitable, onlyVisible);
        return _target != null;
    }

    public void Clear() => _target = null;
}
