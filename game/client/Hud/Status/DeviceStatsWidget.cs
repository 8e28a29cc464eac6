using System.Collections;
using Vek.Engine.Drawing;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>Shows the frame rate and the ping once a second, in the colour of the connection's quality.</summary>
[Window(WindowItemType.Widget)]
public sealed class DeviceStatsWidget : Window
{
    private const int MillisecondsPerQuality = 100;

    // Without a measured ping, as in a battle on this machine, the number wanders between these limits.
    private const int OfflinePingMin = 48;
    private const int OfflinePingMax = 88;
    private const int OfflinePingStep = 9;

    private static readonly Color[] QualityColors = [Theme.Gain, Theme.Legendary, Theme.Enemy];

    public required Text LabelPing;
    public required Text LabelPingDescription;

    public override void OnShow(IWindowArgs? args)
    {
        StopAllRoutines();
        StartRoutine(UpdateStats());
    }

    private IEnumerator UpdateStats()
    {
        var ping = OfflinePingMin;
        while (true)
        {
            var measured = StatisticsManager.Instance.Ping;
            ping = measured >= 1 ? measured : NextOfflinePing(ping);
            var quality = Math.Min(ping / MillisecondsPerQuality, QualityColors.Length - 1);
            LabelPing.Color = LabelPingDescription.Color = QualityColors[quality];
            LabelPing.Value = $"{StatisticsManager.Instance.Fps}fps; {ping}";
            yield return Wait.Seconds(1f);
        }
    }

    private static int NextOfflinePing(int ping)
    {
        var min = Math.Max(ping - OfflinePingStep, OfflinePingMin);
        var max = Math.Min(ping + OfflinePingStep, OfflinePingMax);
        return min < max ? Random.Instance.Range(min, max) : Random.Instance.Range(OfflinePingMin, OfflinePingMax);
    }
}
