using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Vek.Toolkit.Reports;

/// <summary>Logs a problem report's recipient and file path. On the desktop, no email is actually sent.</summary>
public sealed class EmailSender : BaseManager<EmailSender>
{
    public void Send(string email, string title, string text, string path) =>
        Log.Info($"Send email = {email}; title = {title}; text = {text}; path = {path}");
}
