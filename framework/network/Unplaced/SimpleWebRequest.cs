using Newtonsoft.Json;
using System.Collections.Specialized;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Network.Web;

namespace Vek.Network.Unplaced;

/// <summary>Posts an unencrypted form and deserializes the JSON response.</summary>
/// <typeparam name="T">The response type.</typeparam>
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

    /// <summary>Sends the request. The callback is invoked exactly once, with the response, or with an exception and a new T.</summary>
    public void Send(Action<Exception?, T>? responseCallback)
    {
        var respond = OneCall.To(responseCallback);
        _client.SendPostRequest(_url, _requestData, (text, error) =>
        {
            _client.Dispose();
            var result = error == null ? Parse(text!, out error) : new T();
            respond(error, result);
        });
    }

    private static T Parse(string text, out Exception? error)
    {
        error = null;
        try
        {
            return JsonConvert.DeserializeObject<T>(text, JsonConverters.Settings) ?? new T();
        }
        catch (JsonException exception)
        {
            Log.Error("Exception in web request responseString = " + text + " " + exception);
            error = exception;
            return new T();
        }
    }
}
