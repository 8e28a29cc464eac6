/*
 * Turns the state of the device and the connection into short texts that can accompany a crash.
 * ExtraUserData reads everything anew at each access. Ping and lag go through ToRanges, which
 * leaves only a handful of distinct values.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.Scenes;
using System.Globalization;
using Vek.Cloud.Client.TimeSync;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Platform.Analytics;

public static class AnalyticsTool
{
    private const int RangeWidth = 50;
    /// <summary>
    /// Keep this a multiple of RangeWidth, or the last bucket would reach beyond it.
    /// </summary>
    private const int LastRangeEnd = 200;

    /// <summary>The client's current situation, as context for a crash.</summary>
    public static Dictionary<string, string> ExtraUserData => new()
    {
        ["lifetime"] = FrameTime.RealElapsed.ToString(CultureInfo.InvariantCulture),
        ["ping"] = ToRanges(PingManager.Instance.Ping),
        ["lag"] = ToRanges((int)LagInfoController.AvgLag.AvgValue),
        ["fps"] = ((int)GameSpeedController.Instance.CurrentFPS).ToString(CultureInfo.InvariantCulture),
        ["scene"] = SceneManager.CurrentScene.ToString(),
        ["internet"] = DeviceInfo.Reachability switch
        {
            Reachability.None => "off",
            Reachability.Carrier => "mobile",
            _ => "wifi",
        },
    };

    /// <summary>Returns the name of the value's bucket, from "1-50" to "151-200"; 0 is "undefined" and any other value "200+".</summary>
    public static string ToRanges(int value)
    {
        // Without this case 0 would land in "1-50", because -1 / 50 is 0.
        if (value == 0)
            return "undefined";

        if (value is < 0 or > LastRangeEnd)
            return $"{LastRangeEnd}+";

        // Taking 1 off first keeps a bucket's upper end inside it: 50 gives 0 and so "1-50", while
        // 51 gives 50 and so "51-100".
        var below = (value - 1) / RangeWidth * RangeWidth;
        return $"{below + 1}-{below + RangeWidth}";
    }
}
