using Grimtread.Client.Platform.Analytics;

namespace Grimtread.Client.App;

/// <summary>Start-up options that the host program passes to the client.</summary>
public sealed record ClientOptions
{
    public Model.Environment Environment { get; init; } = Model.Environment.Development;

    /// <summary>Shows the network overlay from the start.</summary>
    public bool ShowDebugNetworkAtStart { get; init; }

    /// <summary>The invitation link that the program was started with, or null.</summary>
    public string? LaunchLink { get; init; }

    /// <summary>
    /// Returns the last start of the program's own servers, which ends when they are ready or have failed; null if it has none. Loading
    /// waits for them.
    /// </summary>
    public Func<Task>? GetServerStart { get; init; }

    /// <summary>The receiver of analytics events; null to write them to a file in the user's folder.</summary>
    public IAnalyticsSink? AnalyticsSink { get; init; }
}
