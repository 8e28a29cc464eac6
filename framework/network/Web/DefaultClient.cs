namespace Vek.Network.Web;

/// <summary>Hands out a fresh client for every request.</summary>
public static class DefaultClient
{
    /// <summary>Milliseconds within which a request must have been answered.</summary>
    public const int Timeout = 5000;

    /// <summary>A client that closes its connection after the answer, whatever was asked for.</summary>
    public static IWebClient Get(bool keepAlive) => new WebClient(keepAlive: false, Timeout);
}
