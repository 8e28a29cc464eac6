using System.Collections.Specialized;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Vek.Network.Web;

/// <summary>One HTTP exchange as a task. It fails with the exception as its reason.</summary>
public sealed class SendRequestTask : SubscribableTask<SendRequestTask>
{
    private readonly IWebClient _client = DefaultClient.Get(keepAlive: false);
    private readonly RequestType _requestType;
    private readonly string _url;
    private readonly NameValueCollection? _postData;

    /// <param name="requestType">The method.</param>
    /// <param name="url">Where to.</param>
    /// <param name="postData">The form of a POST.</param>
    public SendRequestTask(RequestType requestType, string url, NameValueCollection? postData)
    {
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

    private void OnResult(string? text, Exception? failure)
    {
        // The web client tells of an error in the outcome's own handlers: they have had their call.
        if (IsDone)
            return;

        _client.Dispose();
        if (failure == null)
        {
            Response = text;
            Complete();
            return;
        }

        Log.Info("Request " + _url + " failed with exception = " + failure);
        Fail(failure);
    }
}
