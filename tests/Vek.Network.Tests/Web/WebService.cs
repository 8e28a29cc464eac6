using System.Collections.Specialized;
using System.Net;
using System.Web;
using Vek.Testing;

namespace Vek.Network.Tests.Web;

/// <summary>A test HTTP server whose response comes from a delegate. A null result sends no response.</summary>
internal sealed class WebService : IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly Func<NameValueCollection, byte[]?> _answer;

    public WebService(Func<NameValueCollection, byte[]?> answer)
    {
        _answer = answer;
        Url = $"http://127.0.0.1:{FreePort.Tcp()}/";
        _listener.Prefixes.Add(Url);
        _listener.Start();
        _ = Serve();
    }

    public string Url { get; }

    /// <summary>The status code of subsequent responses.</summary>
    public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;

    /// <summary>Whether responses come in chunks, without their length in the header.</summary>
    public bool IsChunked { get; set; }

    public void Dispose() => _listener.Close();

    private async Task Serve()
    {
        while (_listener.IsListening)
        {
            var exchange = await _listener.GetContextAsync();
            using var reader = new StreamReader(exchange.Request.InputStream);
            if (_answer(HttpUtility.ParseQueryString(await reader.ReadToEndAsync())) is not { } answer)
                continue;

            exchange.Response.StatusCode = (int)Status;
            exchange.Response.SendChunked = IsChunked;
            try
            {
                exchange.Response.Close(answer, willBlock: true);
            }
            catch (HttpListenerException)
            {
                // The client didn't want all of it.
            }
        }
    }
}
