using Grimtread.Client.App.Loading;
using Grimtread.Client.Platform;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>A hidden button that sends the log to support on every eighth press.</summary>
public sealed class DebugReportingWidget : Component
{
    private const int PressesPerReport = 8;

    private int _debugClickCounter;

    /// <summary>Covers the parent with the invisible button.</summary>
    public static DebugReportingWidget Create(Transform parent)
    {
        var button = UIKit.Backdrop(parent, Color.Clear);
        var widget = button.Object.Add(new DebugReportingWidget());
        button.Clicked += widget.OnButtonDebug;
        return widget;
    }

    /// <summary>Sends the collected log by e-mail, provided that the player accepted the privacy policy.</summary>
    public static void SendReport()
    {
        if (PrivacyPolicyWindow.IsApplied)
            ReportSystem.ReportEmail();
    }

    public void OnButtonDebug()
    {
        if (++_debugClickCounter % PressesPerReport == 0)
            SendReport();
    }
}
