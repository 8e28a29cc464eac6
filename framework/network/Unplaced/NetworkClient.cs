using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using System.Collections.Specialized;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Network.Encryption;
using Vek.Network.MasterServer;
using Vek.Network.Web;

namespace Vek.Network.Unplaced;

/// <summary>Client for web services that respond with a result flag and a data object. One request at a time.</summary>
public sealed class NetworkClient
{
    private readonly IWebClient _client;
    private IEncryptor? _encryptor;

    public NetworkClient(IWebClient client) => _client = client;

    /// <summary>Logs requests and responses in plaintext. For developers only.</summary>
    public static bool DebugMode { get; set; }

    /// <summary>Sends a request. The callback is invoked once, with true and the data, or with false and a new T.</summary>
    public void Load<T>(INetworkRequest request, Action<bool, T> responseCallback)
        where T : new()
    {
        UpdateKey(request);
        var respond = OneCall.To(responseCallback);
        if (request.RequestType == RequestType.GET)
            _client.SendGetRequest(request.Url, OnResult);
        else if (Encrypt(request) is { } data)
            _client.SendPostRequest(request.Url, new NameValueCollection { ["data"] = data }, OnResult);
        else
            respond(false, new T());

        // An unreadable reply throws here, and the web client then calls this again with null text.
        void OnResult(string? text, Exception? error)
        {
            _client.Dispose();
            var data = string.IsNullOrEmpty(text) ? null : ReadData(text);
            if (data == null)
                respond(false, new T());
            else
                respond(true, JsonConvert.DeserializeObject<T>(data, JsonConverters.Settings) ?? new T());
        }
    }

    /// <summary>Sends a GET request, whatever its type says, and passes the raw response text to the callback.</summary>
    public void Load(INetworkRequest request, Action<bool, string> responseCallback)
    {
        UpdateKey(request);
        Log.Info("Requesting (get) url = " + request.Url);
        var respond = OneCall.To(responseCallback);
        _client.SendGetRequest(request.Url, (text, error) =>
        {
            _client.Dispose();
            respond(!string.IsNullOrEmpty(text), text ?? string.Empty);
        });
    }

    // A request without a key reuses the previous key.
    private void UpdateKey(INetworkRequest request)
    {
        if (!string.IsNullOrEmpty(request.EncryptionKey))
            _encryptor = new AES(request.EncryptionKey);
    }

    private string? Encrypt(INetworkRequest request)
    {
        if (_encryptor == null)
        {
            Log.Error("Error: no key to encrypt the request with, url = " + request.Url);
            return null;
        }

        var json = JsonConvert.SerializeObject(request.PostData);
        var data = _encryptor.Encrypt(json);
        if (DebugMode)
        {
            Log.Info("Requesting (post) url = " + request.Url);
            Log.Info("#DEBUG, POST data = " + json, 1);
            Log.Info("#DEBUG, POST encrypted data = " + data, 1);
        }

        return data;
    }

    private string? ReadData(string text)
    {
        if (DebugMode)
            Log.Info("#DEBUG, response = " + text, 1);

        var reply = JObject.Parse(text.StartsWith('{') ? text : Decrypt(text));
        if (reply.Value<int?>("result") is null or 0)
        {
            Log.Error("Error: request result == 0. Response = " + text);
            return null;
        }

        if (reply["data"] is { } data)
            return data.ToString();

        Log.Error("Error: request data not exist or wrong.Response = " + text);
        return null;
    }

    private string Decrypt(string text)
    {
        if (_encryptor == null)
            throw new InvalidOperationException("The respond is encrypted, but no request has set a key");

        var json = _encryptor.Decrypt(text);
        if (DebugMode)
            Log.Info("#DEBUG, decrypted response = " + json, 1);

        return json;
    }
}
