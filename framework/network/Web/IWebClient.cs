using System.Collections.Specialized;

namespace Vek.Network.Web;

/// <summary>
/// Asynchronous HTTP client for one request at a time. The handler receives either the response text or an exception. It runs on the
/// caller's synchronization context if there is one, otherwise on a worker thread.
/// </summary>
public interface IWebClient : IDisposable
{
    /// <summary>Posts the fields as a form.</summary>
    void SendPostRequest(string url, NameValueCollection postData, Action<string?, Exception?> resultHandler);

    void SendGetRequest(string url, Action<string?, Exception?> resultHandler);
}
