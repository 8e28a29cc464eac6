/*
 * Polls the gift storage on each update and passes the count to the notification widget only when
 * it differs from the last one shown.
 */
using Grimtread.Client.Session.Requests;
using Grimtread.Client.UI.Widgets;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Shows how many gifts wait for the player.</summary>
public sealed class InboxWidget : Component
{
    /// <summary>
    /// No count equals -1, so the first update sets the widget even when there are 0 gifts.
    /// </summary>
    private int _shownCount = -1;

    public required NotificationWidget NotificationWidget { get; init; }

    protected override void OnUpdate()
    {
        var count = RemoteGiftStorage.Instance.Gifts.Count;
        if (count != _shownCount)
            NotificationWidget.SetValue(_shownCount = count);
    }
}
