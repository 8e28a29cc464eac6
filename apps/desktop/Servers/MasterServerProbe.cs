using Vek.Core.Logging;
using Vek.Network.Web;

namespace Grimtread.Desktop.Servers;

internal static class MasterServerProbe
{
    public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(2);

    /// <summary>The timeout for a server that may still be starting on a busy machine.</summary>
    public static readonly TimeSpan StartTimeout = TimeSpan.FromSeconds(10);

    /// <summary>Returns whether a master server responds at the port, and not another program.</summary>
    public static async Task<bool> IsRunningAsync(int port, TimeSpan timeout)
    {
        var address = $"http://127.0.0.1:{port}";
        using var http = new HttpClient(WebConnection.CreateHandler())
        {
            Timeout = timeout, MaxResponseContentBufferSize = WebClient.MaxResponseSize,
        };
        try
        {
            var response = await http.GetByteArrayAsync($"{address}/development/master/client/version/0");
            if (response.AsSpan().IndexOf("\"min_version\""u8) >= 0)
                return true;

            Log.Info($"servers :: another program responds at {address}");
        }
        catch (Exception exception) // another program can cause any
        {
            Log.Info($"servers :: no master server at {address}: {exception.Message}");
        }

        return false;
    }
}
