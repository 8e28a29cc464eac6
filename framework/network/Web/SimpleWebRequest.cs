using System.Collections.Specialized;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Network.Web;

/// <summary>Posts a form as it is and reads a JSON object back.</summary>
/// <typeparam name="T">The answer's class.</typeparam>
public sealed class SimpleWebRequest<T>
    where T : class, new()
{
    private readonly IWebClient _client = DefaultClient.Get(keepAlive: false);
    private readonly string _url;
    private readonly NameValueCollection _requestData;

    public SimpleWebRequest(string url, NameValueCollection requestData)
    {
        _url = url;
        _requestData = requestData;
    }

    /// <summary>The callback is called exactly once: with the answer, or with the failure and a new object.</summary>
    public void Send(Action<Exception?, T>? responseCallback)
    {
        var answer = OneCall.To(responseCallback);
        _client.SendPostRequest(_url, _requestData, (text, failure) =>
        {
            _client.Dispose();
            var result = failure == null ? Parse(text!, out failure) : new T();
            answer(failure, result);
        });
    }

    private static T Parse(string text, out Exception? failure)
    {
        failure = null;
        try
        {
            return JsonConvert.DeserializeObject<T>(text, JsonConverters.Settings) ?? new T();
        }
        catch (JsonException exception)
        {
            Log.Error("Exception in web request responseString = " + text + " " + exception);
            failure = exception;
            return new T();
        }
    }
}
