using System.Collections.Specialized;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Vek.Network.Web;

/// <summary>An HTTP request as a task. On failure, the fail reason is the exception.</summary>
public sealed class SendRequestTask : SubscribableTask<SendRequestTask>
{
    private readonly IWebClient _client;
    private readonly RequestType _requestType;
    private readonly string _url;
    private readonly NameValueCollection? _postData;

    /// <param name="requestType">The HTTP method.</param>
    /// <param name="url">The request URL.</param>
    /// <param name="postData">The form fields of a POST.</param>
    /// <param name="timeout">The timeout in milliseconds.</param>
    public SendRequestTask(RequestType requestType, string url, NameValueCollection? postData, int timeout = DefaultClient.Timeout)
    {
        _client = new WebClient(keepAlive: false, timeout);
        _requestType = requestType;
        _url = url;
        _postData = postData;
    }

    public enum RequestType
    {
        POST = 0,
        GET = 1,
    }

    public string? Response { get; private set; }

    protected override void Activate()
    {
        base.Activate();
        switch (_requestType)
        {
            case RequestType.GET:
                _client.SendGetRequest(_url, OnResult);
                break;
            case RequestType.POST:
                _client.SendPostRequest(_url, _postData ?? [], OnResult);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(RequestType), _requestType, "A request is a POST or a GET");
        }
    }

    private void OnResult(string? text, Exception? error)
    {
        // The web client calls again if a task callback threw, but the task has already ended.
        if (IsDone)
            return;

        _client.Dispose();
        if (error == null)
        {
            Response = text;
            Complete();
            return;
        }

        Log.Info("Request " + _url + " failed with exception = " + error);
        Fail(error);
    }
}
