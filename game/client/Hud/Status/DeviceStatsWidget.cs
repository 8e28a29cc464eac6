using System.Collections;
using Vek.Engine.Drawing;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>Shows the frame rate and the ping once a second. Without a measured ping it shows a substitute that drifts at random.</summary>
[Window(WindowItemType.Widget)]
public sealed class DeviceStatsWidget : Window
{
    private const int OfflinePingMin = 48;
    private const int OfflinePingMax = 88;
    private const int OfflinePingStep = 9;
    private const int MillisecondsPerQuality = 100;

    private static readonly Color[] QualityColors = [Theme.Gain, Theme.Legendary, Theme.Enemy];

    public required Text PingLabel;
    public required Text PingUnit;

    public override void OnShow(IWindowArgs? args)
    {
        StopAllRoutines();
        StartRoutine(UpdateStats());
    }

    private static int SubstitutePing(int previous)
    {
        var (lower, upper) = (Math.Max(previous - OfflinePingStep, OfflinePingMin), Math.Min(previous + OfflinePingStep, OfflinePingMax));
        return lower < upper ? Random.Instance.Range(lower, upper) : Random.Instance.Range(OfflinePingMin, OfflinePingMax);
    }

    private IEnumerator UpdateStats()
    {
        var ping = OfflinePingMin;
        while (true)
        {
            var statistics = StatisticsManager.Instance;
            ping = statistics.Ping < 1 ? SubstitutePing(ping) : statistics.Ping;
            PingLabel.Color = PingUnit.Color = QualityColors[Math.Min(ping / MillisecondsPerQuality, QualityColors.Length - 1)];
            PingLabel.Value = $"{statistics.Fps}fps; {ping}";
            yield return Wait.Seconds(1f);
        }
    }
}
