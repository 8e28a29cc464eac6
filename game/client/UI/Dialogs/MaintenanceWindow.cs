using Grimtread.Client.UI.Widgets;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>Covers the loading screen while the servers are in maintenance.</summary>
[Window(WindowItemType.Popup)]
public sealed class MaintenanceWindow : Window
{
    public static SceneObject Build()
    {
        var frame = WindowFrame.Notice("maintenance", "[ui_maintenance_title]", MessageTemplate.Width, MessageTemplate.Height);
        frame.AddMessage("wrench", "[ui_maintenance_description]");
        LoadingWidget.Create(frame.Body).At(Alignment.Bottom, 0f, 56f, 64f, 64f);
        return frame.Attach(new MaintenanceWindow());
    }

    public override void OnShow(IWindowArgs? args)
    {
    }
}
