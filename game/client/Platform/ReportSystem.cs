using Grimtread.Model.Rules;
using Vek.Core.Logging;
using Vek.Toolkit.Reports;

namespace Grimtread.Client.Platform;

public static class ReportSystem
{
    /// <summary>Writes the collected log to its file and hands it to the mail sender, addressed to support.</summary>
    public static void ReportEmail()
    {
        Log.Info("Report Email");

        // The loading screen offers the report before the configuration has been loaded.
        var support = GameConfigStorage.ConfigModel?.Support ?? new GameConfigModel.SupportModel();
        EmailSender.Instance.Send(support.Email, support.Title, support.Text, LogMonitor.Instance.Flush());
    }
}
