/*
 * Gates the selector by time first and by change second, measuring health against its value at the
 * last recheck, so that small hits add up.
 */
using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Scoring;

/// <summary>Makes the utility selector choose again every 7 seconds, or after 2 seconds when the bot's situation has changed.</summary>
public sealed class RecheckUtilityProvider(IBotEnvironment botEnvironment) : IRecheckUtility
{
    private const long MinPeriodInMs = 2000;
    private const long MaxPeriodInMs = 7000;

    private readonly Stopwatch _lastCheck = Stopwatch.StartNew();
    /// <summary>
    /// With a maximum health of 1000 this is 100: a change of 101 points triggers a recheck, one of
    /// 100 doesn't.
    /// </summary>
    private readonly int _deltaHealthPointToCheck = botEnvironment.GetSelf().MaxHealth / 10;
    private int _prevHealthPoints;
    private bool _wasEnemyAtRange;

    public bool NeedRecheck
    {
        get
        {
            var elapsed = _lastCheck.ElapsedMilliseconds;
            if (elapsed < MinPeriodInMs || (elapsed <= MaxPeriodInMs && !HasSituationChanged()))
                return false;

            _prevHealthPoints = botEnvironment.GetSelf().Health;
            _lastCheck.Restart();
            return true;
        }
    }

    /// <summary>
    /// Only the clock restarts; the remembered health and enemy state stay.
    /// </summary>
    public void Reset() => _lastCheck.Restart();

    /// <summary>
    /// Stores the new enemy state when it reports a change, so a caller that ignores a true result
    /// loses that change.
    /// </summary>
    private bool HasSituationChanged()
    {
        if (Math.Abs(botEnvironment.GetSelf().Health - _prevHealthPoints) > _deltaHealthPointToCheck)
            return true;

        // An enemy that has come into range counts until no enemy is visible at all.
        var config = botEnvironment.BotBehaviourConfig;
        var range = _wasEnemyAtRange ? float.MaxValue : config.ViewRange;
        var isEnemyAtRange = botEnvironment.EnemyProvider.GetNearestEnemy(range, onlyVisible: true) != null;
        // With the enemy state unchanged, a resource in near range counts at each call, so
        // rechecks come about every 2 seconds while it lies there.
        if (isEnemyAtRange == _wasEnemyAtRange)
            return botEnvironment.ObjectsProvider.GetNearestResource(config.NearRange) != null;

        _wasEnemyAtRange = isEnemyAtRange;
        return true;
    }
}
