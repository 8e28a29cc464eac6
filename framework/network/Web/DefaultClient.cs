namespace Vek.Network.Web;

/// <summary>Creates a new web client for each request.</summary>
public static class DefaultClient
{
    /// <summary>Request timeout in milliseconds.</summary>
    public const int Timeout = 5000;

    /// <summary>Creates a client that closes its connection after the response. <paramref name="keepAlive"/> is ignored.</summary>
    public static IWebClient Get(bool keepAlive) => new WebClient(keepAlive: false, Timeout);
}
