/*
 * Builds the weekly page and counts down to the next weekly missions. UpdateTab, which
 * ChangeActive calls when the tab becomes active, works out the end time and starts UpdateTimer.
 * The routine then measures the time left against the same global clock in each frame.
 */
using Grimtread.Client.Session.Missions;
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Widgets;
using Grimtread.Model.Missions;
using System.Collections;
using Vek.Core.Time;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>The weekly missions, with the time until the next ones.</summary>
public sealed class MissionsWindowWeeklyTab : MissionsWindowTab
{
    public required Text ResetTimer { get; init; }

    public override MissionType CurType => MissionType.Weekly;

    public static MissionsWindowWeeklyTab Create(Transform parent, Button tabButton)
    {
        var page = UIKit.Group(parent, "weekly");
        return page.Object.Add(new MissionsWindowWeeklyTab
        {
            TabButton = tabButton,
            MissionCards = CreateCards<MissionWindowWeeklyCard>(page, "blueprint"),
            ResetTimer = UIKit.Title(page, "").Aligned(Alignment.Right).At(Alignment.Center, 554f, 340f, 360f, 80f),
        });
    }

    public override void UpdateTab()
    {
        base.UpdateTab();
        // Ends the countdown of an earlier activation, as two routines would otherwise write to
        // the same text. It stops every routine of this component, so one added here later would
        // end too.
        StopAllRoutines();
        StartRoutine(UpdateTimer(TimeInfo.GlobalTimestamp + MissionManager.Instance.MillisecondsToNextWeekMissions()));
    }

    private IEnumerator UpdateTimer(long end)
    {
        var shown = 0L;
        while (true)
        {
            // Whole seconds are left after the division, so 90,500 ms gives 90. Once the end has
            // passed, the value stays at 0 instead of turning negative.
            var seconds = Math.Max(0, (end - TimeInfo.GlobalTimestamp) / 1000);
            // The loop runs in each frame, but the text is rebuilt only when the second changes.
            if (seconds != shown)
                ResetTimer.Value = TimeUtils.SecondsToDayHourMin(shown = seconds);
            yield return null;
        }
    }
}
