using System.Collections;
using Vek.Engine.Drawing;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>Shows the frame rate once a second, and the ping in a battle on a server.</summary>
[Window(WindowItemType.Widget)]
public sealed class DeviceStatsWidget : Window
{
    private const int MillisecondsPerQuality = 100;

    private static readonly Color[] QualityColors = [Theme.Gain, Theme.Legendary, Theme.Enemy];

    public required Text Label;

    public override void OnShow(IWindowArgs? args)
    {
        StopAllRoutines();
        StartRoutine(UpdateStats());
    }

    private IEnumerator UpdateStats()
    {
        while (true)
        {
            var (fps, ping) = (StatisticsManager.Instance.Fps, StatisticsManager.Instance.Ping);
            Label.Color = QualityColors[Math.Min(ping / MillisecondsPerQuality, QualityColors.Length - 1)];
            Label.Value = ping > 0 ? $"{fps} fps, {ping} ms" : $"{fps} fps";
            yield return Wait.Seconds(1f);
        }
    }
}
