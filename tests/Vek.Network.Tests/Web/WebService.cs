using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Web;

namespace Vek.Network.Tests.Web;

/// <summary>An HTTP service that answers with what the test says; no answer at all for null.</summary>
internal sealed class WebService : IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly Func<NameValueCollection, byte[]?> _answer;

    public WebService(Func<NameValueCollection, byte[]?> answer)
    {
        _answer = answer;
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        Url = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        _listener.Prefixes.Add(Url);
        _listener.Start();
        _ = Serve();
    }

    public string Url { get; }

    /// <summary>Of the next answers.</summary>
    public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;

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
            exchange.Response.Close(answer, willBlock: false);
        }
    }
}
