using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Vek.Toolkit.Reports;

/// <summary>
/// Hands a problem report over. A desktop has no mail program that takes a file along, so the player is told where it lies.
/// </summary>
public sealed class EmailSender : BaseManager<EmailSender>
{
    public void Send(string email, string title, string text, string path) =>
        Log.Info($"Send email = {email}; title = {title}; text = {text}; path = {path}");
}
