using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Engine.Device;

namespace Vek.Toolkit.Reports;

/// <summary>Hands a player's problem report to the mail application.</summary>
public sealed class EmailSender : BaseManager<EmailSender>
{
    /// <summary>Opens an email that names the file, since a link can't attach it. Without a recipient the report is only logged.</summary>
    public void Send(string email, string title, string text, string path)
    {
        Log.Info($"Send email = {email}; title = {title}; text = {text}; path = {path}");
        if (email.Length == 0)
            return;

        var recipient = Uri.EscapeDataString(email).Replace("%40", "@");
        var body = $"{text}\r\n\r\n{path}\r\n";
        SystemServices.OpenLink($"mailto:{recipient}?subject={Uri.EscapeDataString(title)}&body={Uri.EscapeDataString(body)}");
    }
}
