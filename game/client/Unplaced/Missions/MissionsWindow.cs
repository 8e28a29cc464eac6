/*
 * Hosts the daily and weekly tabs and keeps one of them active. OnCreated registers the window as
 * the root of both, so a press on a tab's button comes back to SetActiveTab, which switches both
 * pages. OnShow chooses the tab to start with.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>The daily and weekly missions, each on a tab. The opener fills the tabs.</summary>
[Window(WindowItemType.Window)]
public sealed class MissionsWindow : Window, ITabRoot
{
    /// <summary>
    /// Null until the first SetActiveTab, in which case OnShow falls back to the daily tab.
    /// </summary>
    private WindowTab? _curActiveTab;

    public required Text Title { get; init; }

    public required MissionsWindowDailyTab DailyMissionTab { get; init; }

    public required MissionsWindowWeeklyTab WeeklyMissionTab { get; init; }

    /// <summary>When set, the next show keeps the last active tab.</summary>
    public bool LockAnalytic { get; set; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("missions", "").GoingBackOnClose();
        return frame.Attach(new MissionsWindow
        {
            Title = frame.Title,
            DailyMissionTab = MissionsWindowDailyTab.Create(frame.Root, Tab("[ui_lobby_daily_missions]", -524f)),
            WeeklyMissionTab = MissionsWindowWeeklyTab.Create(frame.Root, Tab("[ui_missions_window_weekly]", -84f)),
        });

        Button Tab(string key, float x) => UIKit.QuietButton<ButtonWidget>(frame.Root, key, 28f).At(Alignment.Center, x, 340f, 420f, 80f);
    }

    public override void OnShow(IWindowArgs? args)
    {
        SetActiveTab(LockAnalytic ? _curActiveTab ?? DailyMissionTab : DailyMissionTab);
        // Cleared so that the flag counts for one show; the next show opens the daily tab unless
        // it is set again.
        LockAnalytic = false;
    }

    public void SetActiveTab(WindowTab tab)
    {
        _curActiveTab = tab;
        // Both tabs are told, since ChangeActive also hides the page and restores the button of
        // the one that loses its place.
        DailyMissionTab.ChangeActive(tab == DailyMissionTab);
        WeeklyMissionTab.ChangeActive(tab == WeeklyMissionTab);
    }

    protected override void OnCreated()
    {
        // Configurate subscribes to the tab button's click, so it must run once for each tab. A
        // second call would make one press switch tabs twice.
        DailyMissionTab.Configurate(this);
        WeeklyMissionTab.Configurate(this);
    }
}
