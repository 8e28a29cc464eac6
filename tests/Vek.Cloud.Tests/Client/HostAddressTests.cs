using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Vek.Cloud.Tests.Server;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Network.Transport;
using Vek.Testing;
using static Vek.Network.Client.NetworkStatus;

namespace Vek.Cloud.Tests.Client;

public sealed class HostAddressTests : IDisposable
{
    private readonly ClientLoop _client = new();

    public void Dispose()
    {
        _client.Dispose();
        HostLookup.Reset();
    }

    [Theory]
    [InlineData("127.0.0.1", "127.0.0.2", "127.0.0.1")]
    [InlineData("127.0.0.1", "::1", "127.0.0.1")]
    [InlineData("127.0.0.1", "::ffff:127.0.0.1")]
    [InlineData("::1", "::1")]
    [InlineData("::", "127.0.0.1", "::1")] // both lead to the server
    public void A_client_gets_in_once_if_any_address_of_the_host_leads_to_the_server(string server, params string[] addresses)
    {
        using var log = new LogCapture();
        using var host = new TestServer(address: IPAddress.Parse(server));
        HostLookup.Replace(_ => Task.FromResult(Array.ConvertAll(addresses, IPAddress.Parse)));

        Assert.True(_client.Engine.Connect(new ConnectionConfig("play.example.org", host.Port, ConnectionProtocol.Udp)));
        _client.RunUntil(_client.Engine.IsConnected);
        var isWelcome = false;
        _client.Engine.OnHandShakeOperationReceived += _ => isWelcome = true;
        _client.Engine.Send(new HandShakeOperation());
        _client.RunUntil(() => isWelcome);

        Assert.Single(log.Lines, line => line.Contains("udp engine :: peer connected"));
        Assert.Equal([(Connected, 0)], _client.Statuses);
    }

    [Fact]
    public void A_server_without_an_IPv6_address_has_the_client_open_no_port_that_Windows_Firewall_asks_about()
    {
        const string PeerConnected = "udp engine :: peer connected, ip = ";
        using var log = new LogCapture();
        using var host = new TestServer();

        _client.Engine.Connect(new ConnectionConfig("127.0.0.1", host.Port, ConnectionProtocol.Udp));
        _client.RunUntil(() => log.Lines.Any(line => line.Contains(PeerConnected)));

        var port = IPEndPoint.Parse(log.Lines.Single(line => line.Contains(PeerConnected)).Split(PeerConnected)[1]).Port;
        var ports = IPGlobalProperties.GetIPGlobalProperties().GetActiveUdpListeners().Where(endPoint => endPoint.Port == port);
        Assert.Equal(AddressFamily.InterNetwork, Assert.Single(ports).AddressFamily);
    }

    [Fact]
    public void A_slow_name_server_holds_up_neither_frames_nor_the_next_attempt()
    {
        using var host = new TestServer();
        using var isLineBack = new ManualResetEventSlim();
        HostLookup.Replace(_ =>
        {
            isLineBack.Wait();
            return Task.FromResult<IPAddress[]>([IPAddress.Loopback]);
        });
        var server = new ConnectionConfig("play.example.org", host.Port, ConnectionProtocol.Udp);

        Assert.True(_client.Engine.Connect(server));
        _client.Pass(10_000);
        _client.Engine.Disconnect(DisconnectCode.ClientForceClose);
        Assert.True(_client.Engine.Connect(server));
        _client.Pass(10_000);
        isLineBack.Set();
        _client.RunUntil(_client.Engine.IsConnected);

        Assert.Equal([(Disconnected, DisconnectCode.ClientForceClose), (Connected, 0)], _client.Statuses);
    }

    [Fact]
    public async Task A_host_that_has_moved_is_found_at_its_new_address()
    {
        var addresses = new Queue<IPAddress>([IPAddress.Parse("127.0.0.2"), IPAddress.Loopback]);
        HostLookup.Replace(_ => Task.FromResult<IPAddress[]>([addresses.Dequeue()]));

        await HostLookup.GetAddressesAsync("play.example.org");
        _client.Pass(1000);

        Assert.Equal([IPAddress.Loopback], await HostLookup.GetAddressesAsync("play.example.org"));
    }

    [Fact]
    public void A_host_that_is_not_found_ends_the_attempt()
    {
        HostLookup.Replace(_ => throw new InvalidOperationException("Name or service not known"));

        Assert.True(_client.Engine.Connect(new ConnectionConfig("nowhere.example.org", 3030, ConnectionProtocol.Udp)));
        _client.RunUntil(() => _client.Statuses.Count > 0);

        Assert.Equal([(Disconnected, DisconnectCode.UnknownHost)], _client.Statuses);
    }
}
