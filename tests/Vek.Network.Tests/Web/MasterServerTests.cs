using System.Text;
using Vek.Network.Encryption;
using Vek.Network.MasterServer;
using Vek.Network.Unplaced;
using Vek.Network.Web;

namespace Vek.Network.Tests.Web;

public sealed class MasterServerTests
{
    private const string Key = "0123456789ABCDEF0123456789ABCDEF";

    private readonly AES _cipher = new(Key);

    [Theory]
    [InlineData("""{"result":1,"data":{"Name":"lobby"}}""", true, "lobby")]
    [InlineData("""{"result":1}""", false, null)]
    [InlineData("""{"result":0,"data":{"Name":"lobby"}}""", false, null)]
    [InlineData("", false, null)]
    public void A_response_is_read_plain_or_encrypted(string reply, bool isSuccess, string? name)
    {
        Assert.Equal((isSuccess, name), Load(reply, Key));
        if (reply.Length > 0)
            Assert.Equal((isSuccess, name), Load(_cipher.Encrypt(reply), Key));
    }

    [Fact]
    public void Without_a_key_nothing_encrypted_is_sent_or_read()
    {
        Assert.Equal((false, null), Load(_cipher.Encrypt("""{"result":1,"data":{"Name":"lobby"}}"""), key: null));
        Assert.Equal((false, null), Load("""{"result":1,"data":{"Name":"lobby"}}""", key: null, RequestType.POST));
    }

    private static (bool IsSuccess, string? Name) Load(string reply, string? key, RequestType type = RequestType.GET)
    {
        using var service = new WebService(_ => Encoding.UTF8.GetBytes(reply));
        return Assert.Single(MainThread.Listen<(bool, string?)>(reported => new NetworkClient(DefaultClient.Get(keepAlive: false))
            .Load<Server>(new Request(service.Url, type, key), (isSuccess, server) => reported((isSuccess, server.Name)))));
    }

    private sealed class Server
    {
        public string? Name { get; set; }
    }

    private sealed record Request(string Url, RequestType RequestType, string? EncryptionKey) : INetworkRequest
    {
        public object? PostData => new Server();
    }
}
