using System.Collections;
using Vek.Core.Scheduling;
using Vek.Engine.Hosting;

namespace Grimtread.Client.UI;

public static class EasedRoutine
{
    /// <summary>A routine that reports eased progress once a frame: 0 at once, exactly 1 at the end.</summary>
    public static IEnumerator Run(float seconds, EaseType ease, Action<float> report)
    {
        var timing = new TimingEase(seconds, report, ease);
        while (timing.Tick(FrameTime.Delta))
            yield return null;
    }
}
