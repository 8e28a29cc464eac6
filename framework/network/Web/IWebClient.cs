using System.Collections.Specialized;

namespace Vek.Network.Web;

/// <summary>
/// One HTTP exchange at a time. Both calls return at once; the handler gets the response text, or the failure and
/// no text. It runs where the request was started when that thread takes posted work, else on a worker thread.
/// </summary>
public interface IWebClient : IDisposable
{
    /// <summary>Posts the fields as a form.</summary>
    void SendPostRequest(string url, NameValueCollection postData, Action<string?, Exception?> resultHandler);

    void SendGetRequest(string url, Action<string?, Exception?> resultHandler);
}
