namespace Grimtread.Client.Platform.Analytics;

/// <summary>The receiver of analytics events. No parameter is ever null.</summary>
public interface IAnalyticsSink
{
    /// <summary>Called once, with the first event after the login.</summary>
    void SetUserId(string userId);

    /// <summary>Describes the client's situation, to give context to a crash that may follow.</summary>
    void SetCrashMetadata(IReadOnlyDictionary<string, string> metadata);

    void Send(string eventName, IReadOnlyDictionary<string, object> parameters);
}
