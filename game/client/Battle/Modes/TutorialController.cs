/*
 * Runs a countdown beside the first battle's widget and asks TutorialManager to skip the tutorial
 * once the time is used up.
 */
using Grimtread.Client.Tutorial;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Model.Rules;
using Vek.Core.Scheduling;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Opens the first battle's widget and skips the tutorial when its time limit runs out.</summary>
public sealed class TutorialController : IGameModeController
{
    private TimingUpdate? _update;
    private float _millisecondsLeft;

    public void OnStart()
    {
        UIManager.Instance.Show<TutorialBattleWidget>();
        // The limit is configured in seconds but the timer reports milliseconds, so 90 becomes
        // 90000.
        _millisecondsLeft = GameConfigStorage.ConfigModel.Tutorial.MaxFirstBattleTime * 1000f;
        _update ??= new TimingUpdate(CountDown, instantStart: true);
    }

    public void OnStop() => _update?.Stop();

    /// <summary>
    /// The skip comes one tick after the time reaches zero: with 50 left, a tick of 60 leaves -10
    /// and the next one skips.
    /// </summary>
    private void CountDown(int deltaMs)
    {
        if (_millisecondsLeft > 0)
        {
            _millisecondsLeft -= deltaMs;
        }
        else if (_update!.IsRunning)
        {
            _update.Stop();
            TutorialManager.Instance.SkipBattleTutorial();
        }
    }
}
