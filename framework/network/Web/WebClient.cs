using System.Collections.Specialized;
using System.Text;
using Vek.Core.Logging;

namespace Vek.Network.Web;

/// <summary>The default web client, with a timeout per request.</summary>
public sealed class WebClient : IWebClient
{
    /// <summary>
    /// The largest response in bytes. The largest shipped config file has 0.1 MB and a list of a thousand servers 0.2 MB, but an operator's
    /// own maps and texts may have far more.
    /// </summary>
    public const int MaxResponseSize = 4 * 1024 * 1024;

    private static readonly HttpClient DefaultHttp = new(WebConnection.CreateHandler()) { Timeout = Timeout.InfiniteTimeSpan };

    private readonly HttpClient _http;
    private readonly bool _keepAlive;
    private readonly int _timeout;
    private bool _isResponsePending;
    private int _requestNumber;

    /// <param name="keepAlive">Whether the connection may be reused.</param>
    /// <param name="timeout">The timeout in milliseconds.</param>
    /// <param name="http">What sends the requests, or null for the default. It should have no timeout of its own.</param>
    public WebClient(bool keepAlive, int timeout, HttpClient? http = null)
    {
        _http = http ?? DefaultHttp;
        _keepAlive = keepAlive;
        _timeout = timeout;
    }

    public void SendGetRequest(string url, Action<string?, Exception?> resultHandler) =>
        Send(HttpMethod.Get, url, null, resultHandler);

    public void SendPostRequest(string url, NameValueCollection postData, Action<string?, Exception?> resultHandler) =>
        Send(HttpMethod.Post, url, FormContent.Of(postData), resultHandler);

    /// <summary>Does nothing: connections are shared by the process, and a pending request ends at its timeout.</summary>
    public void Dispose()
    {
    }

    private async void Send(HttpMethod method, string url, HttpContent? content, Action<string?, Exception?> resultHandler)
    {
        if (_isResponsePending)
            Log.Error("WebClient contains not invoked callback(string), will be reseted");

        _isResponsePending = true;
        var number = ++_requestNumber;
        string? text = null;
        Exception? error = null;
        try
        {
            text = await Task.Run(() => Exchange(method, url, content)); // the system may look for a proxy first, which blocks
        }
        catch (Exception exception)
        {
            Log.Info("Web client exception, url = " + url + ", error = " + exception.Message);
            error = exception;
        }

        // A newer request on this client has superseded this one.
        if (number != _requestNumber)
            return;

        ResultHandler.Invoke(resultHandler, text, error);
        if (number == _requestNumber)
            _isResponsePending = false;
    }

    private async Task<string> Exchange(HttpMethod method, string url, HttpContent? content)
    {
        using var timeout = new CancellationTokenSource(_timeout);
        using var request = new HttpRequestMessage(method, url) { Content = content };
        request.Headers.ConnectionClose = !_keepAlive;
        try
        {
            using var response = await _http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, timeout.Token)
                .ConfigureAwait(false);
            response.EnsureSuccessStatusCode();
            await response.Content.LoadIntoBufferAsync(MaxResponseSize, timeout.Token).ConfigureAwait(false);
            return Decode(await response.Content.ReadAsByteArrayAsync(timeout.Token).ConfigureAwait(false));
        }
        catch (OperationCanceledException exception)
        {
            throw new TimeoutException("No response within " + _timeout + " ms", exception);
        }
        catch (HttpRequestException exception) when (exception.HttpRequestError == HttpRequestError.ConfigurationLimitExceeded)
        {
            throw new HttpRequestException(exception.HttpRequestError, "The response is too large", exception);
        }
    }

    private static string Decode(ReadOnlySpan<byte> body) =>
        Encoding.UTF8.GetString(body.StartsWith(Encoding.UTF8.Preamble) ? body[Encoding.UTF8.Preamble.Length..] : body);
}
