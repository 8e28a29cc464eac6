using Vek.Core.Time;
using Vek.Network.Web;

namespace Grimtread.Model.Loading;

/// <summary>The time for which a load waits for its downloads, one after another.</summary>
/// <param name="limit">The limit for all of them in milliseconds.</param>
public sealed class DownloadTime(long limit = long.MaxValue)
{
    /// <summary>The shortest timeout in milliseconds with which a download is worth a try.</summary>
    private const int MinTimeout = 100;

    /// <summary>Runs while a download is awaited.</summary>
    public Stopwatch Waited { get; } = new();

    /// <summary>The next download's timeout in milliseconds, or 0 if the time is up.</summary>
    public int Timeout
    {
        get
        {
            var left = limit - Waited.ElapsedMilliseconds;
            return left < MinTimeout ? 0 : (int)Math.Min(left, DefaultClient.Timeout);
        }
    }
}
