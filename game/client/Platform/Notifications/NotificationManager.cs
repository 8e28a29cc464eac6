using Vek.Core.Events;
using Vek.Core.Localization;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Toolkit.Cloud;

namespace Grimtread.Client.Platform.Notifications;

/// <summary>A reminder that is due at a local time.</summary>
public sealed record Reminder(string Title, string Text, DateTime FireTime);

/// <summary>
/// Plans two reminders when the game loses the focus and cancels them when it returns. A desktop has no service that would show them
/// after the program has ended, so they are only kept and logged.
/// </summary>
public sealed class NotificationManager : BaseManager<NotificationManager>
{
    private const int MorningHour = 9;
    private const int FirstAllowedHour = 10;
    private const int LastAllowedHour = 21;

    private readonly List<Reminder> _scheduled = [];

    public NotificationManager() => _ = new EventObserver<ApplicationFocusEvent>(OnApplicationFocusEvent);

    public IReadOnlyList<Reminder> Scheduled => _scheduled;

    private static DateTime Now => Clock.Source.GetLocalNow().DateTime;

    /// <summary>Moves a time in the night to 09:00 tomorrow. Tomorrow counts from now, not from that time.</summary>
    public static DateTime RescheduleToMorning(DateTime time) =>
        time.Hour is > LastAllowedHour or < FirstAllowedHour ? Now.Date.AddDays(1).AddHours(MorningHour) : time;

    public void ClearAll() => _scheduled.Clear();

    public void Schedule()
    {
        var texts = LocalizationManager.Instance;
        var title = texts.Translate("[notification_title]");
        ScheduleNotification(title, texts.Translate("[notification_description_01]"), Now.AddHours(4));
        ScheduleNotification(title, texts.Translate("[notification_description_02]"), Now.AddHours(24));
    }

    public void ScheduleNotification(string title, string text, DateTime time)
    {
        var reminder = new Reminder(title, text, RescheduleToMorning(time));
        _scheduled.Add(reminder);
        Log.Info($"notifications :: reminder planned for {reminder.FireTime:s}: {text}");
    }

    private void OnApplicationFocusEvent(ApplicationFocusEvent e)
    {
        if (e.IsFocus)
            ClearAll();
        else
            Schedule();
    }
}
