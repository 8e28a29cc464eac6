using System.Collections.Specialized;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Network.Web;

public static class WebRequest
{
    /// <summary>Logs all requests and responses in plaintext, including silenced ones. For developers only.</summary>
    public static bool Debug { get; set; }
}

/// <summary>
/// A single-use request that posts an object as encrypted JSON and reads an encrypted response. Its timestamp is taken at construction.
/// </summary>
/// <typeparam name="T">The response type.</typeparam>
public sealed class WebRequest<T> : IDisposable
    where T : class
{
    private readonly IWebClient _client;
    private readonly string _url;
    private readonly object _requestData;
    private readonly long _time = TimeInfo.GlobalTimestamp;
    private readonly bool _silence;

    public WebRequest(string url, object requestData, bool silence, IWebClient? client = null)
    {
        _client = client ?? DefaultClient.Get(keepAlive: false);
        _url = url;
        _requestData = requestData;
        _silence = silence;
    }

    private bool IsLogged => !_silence || WebRequest.Debug;

    /// <summary>
    /// Sends the request. The callback is invoked exactly once, on the client's main thread or on a server worker thread.
    /// </summary>
    public void Load(Action<Response>? responseCallback)
    {
        if (IsLogged)
            Log.Info("web :: requesting (post) url = " + _url, 2);

        var payload = JsonConvert.SerializeObject(_requestData, JsonConverters.Settings);
        var postData = new PostData { Time = _time, Data = WebEnvelope.Encrypt(payload, _time) };
        var envelope = JsonConvert.SerializeObject(postData, JsonConverters.Settings);
        if (WebRequest.Debug)
        {
            Log.Info("#WEB, serialized data = " + payload, 2);
            Log.Info("#WEB, encrypted data = " + postData.Data, 2);
            Log.Info("#WEB, POST data = " + envelope, 2);
        }

        // An unreadable reply throws, and the web client then calls again with the exception and null text.
        var respond = OneCall.To(responseCallback);
        _client.SendPostRequest(_url, new NameValueCollection { ["request"] = envelope }, (text, error) => respond(Read(text, error)));
    }

    public void Dispose() => _client.Dispose();

    private Response Read(string? text, Exception? error)
    {
        Log.Info($"web :: on response url = {_url}, result = {!string.IsNullOrEmpty(text)}, ex = {error != null}", 2);
        _client.Dispose();
        var response = Response.CreateError("Client side error, failed to parse response = " + text);
        if (WebRequest.Debug)
            Log.Info("#WEB, request for url = " + _url + " response = " + text, 2);

        if (string.IsNullOrEmpty(text))
            return response;

        if (Parse(text) is not { } reply)
        {
            Log.Info("Cannot parse response = " + text + ", " + _url);
            return response;
        }

        response.Time = reply.Time;
        response.Protocol = reply.Protocol;
        response.Error = reply.Error ?? response.Error;
        if (reply.Result == 0)
            Log.Info("#WEB, request for url = " + _url + " return result = 0, error = " + response.Error);
        else if (string.IsNullOrEmpty(reply.Data))
            Log.Info("#WEB, request for url = " + _url + " return result = 1, but faild to get data property");
        else if (!WebEnvelope.HasPayload(reply.Data))
            Log.Info("#WEB, request for url = " + _url + " return result = 1, but faild on first phase of decrypting");
        else
            ReadData(reply, response);

        return response;
    }

    private static WebReply? Parse(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<WebReply>(text, JsonConverters.Settings);
        }
        catch (JsonException)
        {
            return null; // reported by the caller, with the text
        }
    }

    private void ReadData(WebReply reply, Response response)
    {
        var json = WebEnvelope.Decrypt(reply.Data!, reply.Time);
        if (WebRequest.Debug)
            Log.Info("#WEB, decrypted data for url = " + _url + " is " + json);

        response.Data = JsonConvert.DeserializeObject<T>(json, JsonConverters.Settings);
        response.Result = response.Data != null;
        if (IsLogged || !response.Result)
            Log.Info("web :: response for url = " + _url + " result = " + response.Result, 1);
    }

    public sealed class Response
    {
        /// <summary>True only if the response contained a data object.</summary>
        public bool Result { get; internal set; }

        public int Protocol { get; internal set; }

        public long Time { get; internal set; }

        public string? Error { get; internal set; }

        public T? Data { get; internal set; }

        public static Response CreateError(string error) => new() { Error = error };
    }
}
