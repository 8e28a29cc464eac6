using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Base of the notification dots, which update when they are enabled.</summary>
public abstract class LobbyNotificationBaseWidget : Component
{
    public virtual void UpdateNotification()
    {
    }

    protected override void OnEnabled() => UpdateNotification();
}

/// <summary>The widget of the missions button. It shows no count.</summary>
public sealed class MissionsNotificationWidget : LobbyNotificationBaseWidget
{
    public required Button MissionButton { get; init; }
}
