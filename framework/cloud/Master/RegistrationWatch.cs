using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Cloud.Master;

/// <summary>Warns once when the master server has not accepted this server's reports for a while. Thread-safe.</summary>
internal sealed class RegistrationWatch
{
    // Longer than a restart of the master server takes.
    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(10);

    private readonly Lock _lock = new();
    private TimeSpan? _failingSince;
    private bool _isReported;

    /// <param name="url">Where the report was sent.</param>
    public void OnResponse(string url, bool isAccepted)
    {
        lock (_lock)
        {
            if (isAccepted)
            {
                if (_isReported)
                    Log.Info($"master :: {url} accepts the reports of this server again");

                (_failingSince, _isReported) = (null, false);
                return;
            }

            _failingSince ??= Clock.Elapsed;
            if (_isReported || Clock.Elapsed - _failingSince < Tolerance)
                return;

            _isReported = true;
            Log.Warning($"master :: {url} has not accepted a report of this server for {Tolerance.TotalSeconds} seconds");
        }
    }
}
