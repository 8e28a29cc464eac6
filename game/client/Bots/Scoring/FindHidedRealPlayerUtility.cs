/*
 * Times how long human players have stayed hidden and turns a long enough wait into a search,
 * provided the nearest enemy, seen or not, is in view range.
 */
using Grimtread.Client.Bots.Perception;
using Vek.Core.Collections;
using Vek.Core.Time;

namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores highest of all once a human player has been out of sight for four to six seconds.</summary>
public sealed class FindHidedRealPlayerUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    private static readonly Range<float> RelaxTimeInMs = new(4000, 6000);

    private readonly Stopwatch _realPlayerRelaxTimer = new();

    public override float UtilityValue
    {
        get
        {
            var isHiding = !HasRealPlayer(onlyVisible: true) && HasRealPlayer(onlyVisible: false);
            // The reset comes before the start below, so a dead bot's wait begins anew at each
            // read.
            if (!isHiding || !Self.IsAlive)
                _realPlayerRelaxTimer.Reset();

            if (!isHiding)
                return 0;

            _realPlayerRelaxTimer.Start();
            var status = Enemies.GetEnemyStatus(isRealPlayerOnly: false, onlyVisible: false);
            // The limit is drawn again at each read: at 5000 ms a read may pass or fail, after
            // 6000 ms it passes.
            var hasRelaxed = _realPlayerRelaxTimer.ElapsedMilliseconds > Random.Instance.Range(RelaxTimeInMs);
            return status == EnemyStatus.InViewRange && hasRelaxed ? 10000 : 0;
        }
    }

    private bool HasRealPlayer(bool onlyVisible) =>
        Enemies.GetNearestEnemy(float.MaxValue, EnemyProvider.IsRealPlayer, onlyVisible) != null;
}
