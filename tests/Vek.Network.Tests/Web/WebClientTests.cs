using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Vek.Network.Transport;
using Vek.Network.Unplaced;
using Vek.Network.Web;
using WebClient = Vek.Network.Web.WebClient;

namespace Vek.Network.Tests.Web;

public sealed class WebClientTests : IDisposable
{
    public static TheoryData<IWebClient> Clients => [new WebClient(false, 5000), new HttpWebClient()];

    public void Dispose() => HostLookup.Reset();

    [Theory]
    [MemberData(nameof(Clients))]
    public void A_form_is_posted_and_its_response_read(IWebClient client)
    {
        using var service = new WebService(form => Encoding.UTF8.GetBytes(form["name"] + form["rank"]));
        var form = new NameValueCollection { ["name"] = "Zoë & ", ["rank"] = "=1" };
        Assert.Equal("Zoë & =1", Answer(handler => client.SendPostRequest(service.Url, form, handler)).Text);

        service.Status = HttpStatusCode.NotFound;
        var (text, failure) = Answer(handler => client.SendGetRequest(service.Url, handler));
        Assert.Null(text);
        Assert.Equal(HttpStatusCode.NotFound, Assert.IsType<HttpRequestException>(failure).StatusCode);
    }

    [Theory]
    [InlineData(new byte[] { 0xEF, 0xBB, 0xBF, 0x41 }, "A")]
    [InlineData(new byte[] { 0xEF, 0xBB, 0xBF }, "")]
    [InlineData(new byte[] { 0xEF, 0xBB }, "\uFFFD")]
    [InlineData(new byte[0], "")]
    public void A_byte_order_mark_is_stripped_from_the_text(byte[] body, string text)
    {
        using var service = new WebService(_ => body);
        Assert.Equal(text, Answer(handler => new WebClient(false, 5000).SendGetRequest(service.Url, handler)).Text);
    }

    [Theory]
    [MemberData(nameof(Clients))]
    public void A_response_that_is_too_large_is_refused(IWebClient client)
    {
        var size = WebClient.MaxResponseSize;
        using var service = new WebService(_ => new byte[size]);
        foreach (var isChunked in (bool[])[false, true])
        {
            service.IsChunked = isChunked;
            size = WebClient.MaxResponseSize;
            Assert.Equal(size, Answer(handler => client.SendGetRequest(service.Url, handler)).Text?.Length);
            size++;
            Assert.IsType<HttpRequestException>(Answer(handler => client.SendGetRequest(service.Url, handler)).Failure);
        }
    }

    [Fact]
    public void A_request_without_a_response_times_out()
    {
        using var service = new WebService(_ => null);
        Assert.IsType<TimeoutException>(Answer(handler => new WebClient(false, 100).SendGetRequest(service.Url, handler)).Failure);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_host_is_reached_although_its_first_address_leads_nowhere(bool isSilent)
    {
        using var service = new WebService(_ => [0x41]);
        using var listener = new Socket(SocketType.Stream, ProtocolType.Tcp);
        using var visitor = new Socket(SocketType.Stream, ProtocolType.Tcp);
        if (isSilent)
        {
            // With a full queue, the system ignores further clients.
            listener.Bind(new IPEndPoint(IPAddress.Parse("127.0.0.2"), new Uri(service.Url).Port));
            listener.Listen(backlog: 0);
            visitor.Connect(listener.LocalEndPoint!);
        }

        HostLookup.Replace(_ => Task.FromResult<IPAddress[]>([IPAddress.Parse("127.0.0.2"), IPAddress.Loopback]));
        Assert.Equal("A", Answer(handler => new WebClient(false, 5000).SendGetRequest(service.Url, handler)).Text);
    }

    [Fact]
    public async Task Only_other_machines_are_reached_through_the_systems_proxy()
    {
        using var service = new WebService(_ => [0x41]);
        using var proxy = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp); // refuses all connections
        proxy.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var systemProxy = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new WebProxy($"http://{proxy.LocalEndPoint}");
        try
        {
            using var http = new HttpClient(WebConnection.CreateHandler());
            Assert.Equal("A", await http.GetStringAsync(service.Url));
            var failure = await Assert.ThrowsAsync<HttpRequestException>(() => http.GetStringAsync("http://play.example"));
            Assert.Contains($"{proxy.LocalEndPoint}", failure.Message);
        }
        finally
        {
            HttpClient.DefaultProxy = systemProxy;
        }
    }

    [Theory]
    [MemberData(nameof(Clients))]
    public void A_failing_handler_is_notified_of_its_error(IWebClient client)
    {
        using var service = new WebService(_ => [0x41]);
        var calls = MainThread.Listen<string?>(reported => client.SendGetRequest(service.Url, (text, failure) =>
        {
            reported(text ?? failure!.Message);
            throw new InvalidOperationException("No use for this");
        }));

        Assert.Equal(["A", "No use for this"], calls);
    }

    [Fact]
    public void Only_the_last_request_of_a_client_gets_a_response()
    {
        using var service = new WebService(form => Encoding.UTF8.GetBytes(form["n"]!));
        var client = new WebClient(false, 5000);
        var calls = MainThread.Listen<string?>(reported =>
        {
            client.SendPostRequest(service.Url, new NameValueCollection { ["n"] = "1" }, (text, _) => reported(text));
            client.SendPostRequest(service.Url, new NameValueCollection { ["n"] = "2" }, (text, _) => reported(text));
        });

        Assert.Equal(["2"], calls);
    }

    [Fact]
    public void Requests_beyond_the_pools_size_share_one_client()
    {
        var clients = Enumerable.Range(0, HttpWebClient.Pool.PoolSize).Select(_ => HttpWebClient.Pool.Pop()).ToList();
        var shared = HttpWebClient.Pool.Pop();
        Assert.Same(shared, HttpWebClient.Pool.Pop());
        Assert.DoesNotContain(shared, clients);

        HttpWebClient.Pool.Push(shared);
        Assert.Same(shared, HttpWebClient.Pool.Pop());
        clients.ForEach(HttpWebClient.Pool.Push);
        Assert.Same(clients[^1], HttpWebClient.Pool.Pop());
        HttpWebClient.Pool.Push(clients[^1]);
    }

    private static (string? Text, Exception? Failure) Answer(Action<Action<string?, Exception?>> send) =>
        Assert.Single(MainThread.Listen<(string?, Exception?)>(reported => send((text, failure) => reported((text, failure)))));
}
