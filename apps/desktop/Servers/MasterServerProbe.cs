using Vek.Core.Logging;
using Vek.Network.Web;

namespace Grimtread.Desktop.Servers;

internal static class MasterServerProbe
{
    public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(2);

    /// <summary>The timeout for a server that may still be starting on a busy machine.</summary>
    public static readonly TimeSpan StartTimeout = TimeSpan.FromSeconds(10);

    /// <summary>Returns whether a master server responds at the address, and not another program.</summary>
    public static async Task<bool> IsRunningAsync(string address, TimeSpan timeout)
    {
        using var http = new HttpClient(WebConnection.CreateHandler())
        {
            Timeout = timeout, MaxResponseContentBufferSize = WebClient.MaxResponseSize,
        };
        try
        {
            var response = await http.GetStringAsync($"{address}/development/master/client/version/0");
            if (response.Contains("\"min_version\""))
                return true;

            Log.Info($"servers :: another program responds at {address}");
        }
        catch (Exception exception) when (exception is HttpRequestException or TaskCanceledException)
        {
            Log.Info($"servers :: no master server at {address}: {exception.Message}");
        }

        return false;
    }
}
