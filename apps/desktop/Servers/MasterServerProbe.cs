using Vek.Core.Logging;
using Vek.Network.Web;

namespace Grimtread.Desktop.Servers;

internal static class MasterServerProbe
{
    public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(2);

    /// <summary>The timeout for a server that may still be starting on a busy machine.</summary>
    public static readonly TimeSpan StartTimeout = TimeSpan.FromSeconds(10);

    /// <summary>Returns whether a master server responds at the address, or null if no program does.</summary>
    public static async Task<bool?> IsRunningAsync(string address, TimeSpan timeout)
    {
        using var http = new HttpClient(WebConnection.CreateHandler())
        {
            Timeout = timeout, MaxResponseContentBufferSize = WebClient.MaxResponseSize,
        };
        try
        {
            using var response = await http.GetAsync($"{address}/development/master/client/version/0");
            if ((await response.Content.ReadAsByteArrayAsync()).AsSpan().IndexOf("\"min_version\""u8) >= 0)
                return true;

            Log.Info($"servers :: another program responds at {address}");
            return false;
        }
        catch (Exception exception) // another program can cause any
        {
            Log.Info($"servers :: no master server at {address}: {exception.Message}");
            return null;
        }
    }
}
