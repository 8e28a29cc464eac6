using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.UI.Widgets;

/// <summary>A counter badge that hides at zero.</summary>
public sealed class NotificationWidget : Component
{
    public required Text TextNotification { get; init; }

    /// <summary>Adds a red badge on the parent's upper right corner.</summary>
    public static NotificationWidget Create(Transform parent) => Attach(UIFactory.Badge(parent, ""));

    /// <summary>Adds a green badge on the parent's upper right corner.</summary>
    public static NotificationWidget CreateGreen(Transform parent) =>
        Attach(UIFactory.Badge(parent, "", "badge-green").Tinted(Theme.TextOnBright));

    public void SetValue(int notification)
    {
        Object.SetActive(notification > 0);
        TextNotification.Value = notification.ToString();
    }

    private static NotificationWidget Attach(Text number) =>
        number.Transform.Parent!.Object.Add(new NotificationWidget { TextNotification = number }).Hidden();
}
