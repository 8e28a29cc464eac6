using System.Net;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;
using Vek.Cloud.Master;
using Vek.Core.Registry;
using Vek.Network.Web;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Master;

public sealed class ServerIdentityTests : IDisposable
{
    private const string Key = "known to the servers";

    private static readonly MasterServerSettings Settings = new()
    {
        Environment = "test", PublicHost = "master.example", ServerKey = Key,
    };

    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        ProcessState.Reset();
    }

    [Theory]
    [InlineData(Key, "127.0.0.0/8", null)]
    [InlineData("guessed", "127.0.0.0/8", "it isn't connected")]
    [InlineData(null, "127.0.0.0/8", "it hasn't proved")]
    [InlineData(Key, "10.0.0.0/8", "it is outside")]
    public void Only_servers_with_the_key_and_in_the_allowed_networks_are_served(string? key, string network, string? reason)
    {
        using var master = new MasterServer(Settings with { ServerNetworks = [network] });
        foreach (var endpoint in new[] { "lobby/set", "battle/set", "battle/get", "lobby/get", "health/set" })
        {
            var (url, report) = ($"http://127.0.0.1:{master.Port}/test/master/server/{endpoint}", new ServerReport { PortUdp = 4040 });
            var response = GetResponse(key == null
                ? new WebRequest<JObject>(url, report, silence: true)
                : new ServerIdentity(_ => Task.FromResult(key)).CreateRequest<JObject>(url, report));
            Assert.Equal(reason == null, response.Result);
        }

        var warnings = _log.Lines.Where(line => line.StartsWith("[Warning]")).ToList();
        Assert.Equal(reason == null ? 0 : 1, warnings.Count);
        Assert.All(warnings, line => Assert.Contains($"127.0.0.1 can't register: {reason}", line));
    }

    [Fact]
    public void A_server_gets_the_new_key_when_the_master_server_restarts()
    {
        var key = "";
        var identity = new ServerIdentity(_ => Task.FromResult(key));
        foreach (var next in new[] { "first", "second" })
        {
            key = next;
            using var master = new MasterServer(Settings with { ServerKey = key });
            var request = identity.CreateRequest<JObject>($"http://127.0.0.1:{master.Port}/test/master/server/lobby/get", new object());
            Assert.True(GetResponse(request).Result);
        }

        Assert.DoesNotContain(_log.Lines, line => line.StartsWith("[Warning]"));
    }

    [Fact]
    public async Task A_recorded_proof_is_useless()
    {
        const string Server = "10.0.0.5";
        var check = new ServerCheck(Settings);
        var (_, challenge) = await Send(",,,");
        var proof = CreateProof();

        Assert.Null((await Send(proof, sender: "10.0.0.6")).Host);
        Assert.Null((await Send(proof, endpoint: "server/battle/set")).Host);
        Assert.Null((await Send(proof, body: 2)).Host);
        Assert.Null((await Send(proof.Replace(",,", ",evil.example,"))).Host);
        Assert.Equal(Server, (await Send(proof)).Host);
        Assert.Null((await Send(proof)).Host);

        for (var i = 0; i < 1000; i++) // until the master server no longer remembers this one
            await Send(CreateProof());

        Assert.Null((await Send(proof)).Host);

        string CreateProof() => ServerProof.Create(Key, challenge, host: "", "server/lobby/set", [1]);

        async Task<(string? Host, string Challenge)> Send(
            string proof, string sender = Server, string endpoint = "server/lobby/set", byte body = 1)
        {
            var context = new DefaultHttpContext
            {
                Connection = { RemoteIpAddress = IPAddress.Parse(sender) },
                Request = { Headers = { [ServerProof.Header] = proof }, Body = new MemoryStream([body]) },
            };
            return (await check.IdentifyAsync(context, endpoint), context.Response.Headers[ServerProof.ChallengeHeader].ToString());
        }
    }

    [Theory]
    [InlineData(null, "master.example")]
    [InlineData("battle.example", "battle.example")]
    [InlineData("münchen.example", "xn--mnchen-3ya.example")]
    [InlineData("2001:db8::1", "2001:db8::1")]
    public void Players_are_sent_to_the_host_that_a_server_names(string? publicHost, string expected)
    {
        using var master = new MasterServer(Settings);
        var (url, report) = ($"http://127.0.0.1:{master.Port}/test/master/server/battle/set", new ServerReport { PortUdp = 4040 });
        var request = new ServerIdentity(_ => Task.FromResult(Key), publicHost).CreateRequest<ServerRegistration>(url, report);
        Assert.Equal(expected, GetResponse(request).Data!.Host);
    }
}
