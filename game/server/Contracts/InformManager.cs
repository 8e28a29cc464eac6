using Vek.Core.Logging;

namespace Grimtread.Server.Contracts;

/// <summary>The hook for notices to the operator. It sends nothing: callers also write their notices to the log.</summary>
public static class InformManager
{
    public static void SendMessage(string message, bool important)
    {
    }

    /// <summary>Logs an error and raises it as an important notice.</summary>
    public static void ReportError(string message)
    {
        Log.Error(message);
        SendMessage(message, important: true);
    }
}
