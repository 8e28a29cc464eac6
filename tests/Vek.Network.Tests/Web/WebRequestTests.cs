using Microsoft.Extensions.Time.Testing;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using System.Text;
using Vek.Core.Settings;
using Vek.Core.Texts;
using Vek.Core.Time;
using Vek.Network.Encryption;
using Vek.Network.Unplaced;
using Vek.Network.Web;

namespace Vek.Network.Tests.Web;

public sealed class WebRequestTests
{
    private const string ParseError = "Client side error, failed to parse response = ";

    [Fact]
    public void An_encrypted_request_gets_an_encrypted_response()
    {
        using var service = new WebService(form =>
        {
            Assert.Matches("^{\"Time\":\\d+,\"Protocol\":1,\"Data\":\"[^\"]+\"}$", form["request"]);
            var envelope = JObject.Parse(form["request"]!);
            var sent = CipherOf((long)envelope["Time"]!).Decrypt(((string)envelope["Data"]!)[4..]);
            return Reply(1, "any:" + CipherOf(5).Encrypt(sent.Replace("lobby", "answer")));
        });

        var response = Load(service);
        Assert.True(response.Result);
        Assert.Equal(5, response.Time);
        Assert.Equal("answer", response.Data!.Name);
    }

    [Theory]
    [InlineData("", ParseError)]
    [InlineData("<html>", ParseError + "<html>")]
    [InlineData("""{"result":0,"error":"no lobby"}""", "no lobby")]
    [InlineData("""{"result":1,"error":"odd"}""", "odd")]
    [InlineData("""{"result":1,"error":"odd","data":"1234"}""", "odd")]
    [InlineData("""{"result":1,"error":"odd","data":"1234not encrypted"}""", ParseError)]
    public void An_unusable_response_is_a_failure_with_its_reason(string reply, string error)
    {
        using var service = new WebService(_ => Encoding.UTF8.GetBytes(reply));
        var response = Load(service);

        Assert.False(response.Result);
        Assert.Null(response.Data);
        Assert.Equal(error, response.Error);
    }

    [Fact]
    public void The_callback_is_called_once_even_when_it_fails()
    {
        using var service = new WebService(_ => Encoding.UTF8.GetBytes("""{"Name":"plain"}"""));
        var encrypted = MainThread.Listen<bool>(done => new WebRequest<Server>(service.Url, new Server(), silence: true).Load(response =>
        {
            done(response.Result);
            throw new InvalidOperationException();
        }));
        var plain = MainThread.Listen<string?>(done => new SimpleWebRequest<Server>(service.Url, []).Send((_, server) =>
        {
            done(server.Name);
            throw new InvalidOperationException();
        }));

        Assert.Equal([false], encrypted);
        Assert.Equal(["plain"], plain);
    }

    [Fact]
    public void A_plain_non_JSON_response_is_a_failure_with_an_empty_object()
    {
        using var service = new WebService(_ => Encoding.UTF8.GetBytes("<html>"));
        var (failure, server) = Assert.Single(MainThread.Listen<(Exception?, Server)>(
            done => new SimpleWebRequest<Server>(service.Url, []).Send((failure, server) => done((failure, server)))));

        Assert.IsAssignableFrom<JsonException>(failure);
        Assert.Null(server.Name);
    }

    [Fact]
    public void A_routine_continues_when_the_response_times_out()
    {
        var time = new FakeTimeProvider();
        Clock.Replace(time);
        try
        {
            using var service = new WebService(_ => null);
            var wait = new YieldWaitForWebRequest<Server>(new WebRequest<Server>(service.Url, new Server(), silence: true));
            time.Advance(TimeSpan.FromMilliseconds(4999));
            Assert.False(wait.IsFinished);

            time.Advance(TimeSpan.FromMilliseconds(1));
            Assert.True(wait.IsFinished);
            Assert.Equal("timeout", wait.Response.Error);
        }
        finally
        {
            Clock.Reset();
        }
    }

    private static WebRequest<Server>.Response Load(WebService service) => Assert.Single(MainThread.Listen<WebRequest<Server>.Response>(
        done => new WebRequest<Server>(service.Url, new Server { Name = "lobby" }, silence: false).Load(done)));

    private static byte[] Reply(int result, string data) =>
        Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(new { result, time = 5, protocol = 1, data }));

    private static AES CipherOf(long time) =>
        new(Tools.MD5(SharedSecrets.Current.KeyPrefix + time + SharedSecrets.Current.KeySuffix));

    private sealed class Server
    {
        public string? Name { get; set; }
    }
}
