/*
 * Checks the AES and XOR text ciphers against fixed results and runs the key exchange between a
 * client and a server object. Each side swaps public parts first and secret parts second; only
 * then is it valid and able to give the AES key that both share.
 */
using Vek.Network.Encryption;
using static Vek.Network.Encryption.DiffieHellmanProtocol;

namespace Vek.Network.Tests.Encryption;

public class EncryptionTests
{
    private const string Key = "0123456789ABCDEF0123456789ABCDEF";

    [Fact]
    public void The_key_strings_characters_are_the_cipher_key()
    {
        byte[] vector = [.. Enumerable.Range(0, 16).Select(i => (byte)i)];
        // The 32 characters are used as 32 key bytes; they are not parsed as hex, which would give
        // 16.
        var key = System.Text.Encoding.ASCII.GetBytes(Key);

        Assert.Equal("hAZt4gBe8GnerI3OILlyXwaO9hNrYIIWokPC5i/uVbw=", AES.EncryptString("The quick brown fox", key, vector));
        Assert.Equal("The quick brown fox", AES.DecryptString(AES.EncryptString("The quick brown fox", key, vector), key, vector));
    }

    [Fact]
    public void Failed_decryption_gives_an_empty_datagram_or_a_text_error()
    {
        var aes = new AES(Key);
        var sealedData = aes.Encrypt([1, 2, 3]);
        Assert.Equal([1, 2, 3], aes.Decrypt(sealedData));
        // Data cut short by one byte and empty data both give an empty array, whereas the text
        // overload throws on malformed Base64.
        Assert.Empty(aes.Decrypt(sealedData[..^1]));
        Assert.Empty(aes.Decrypt([]));
        Assert.Throws<FormatException>(() => aes.Decrypt("not Base64"));
    }

    [Fact]
    public void XOR_texts_round_trip()
    {
        var xor = new XOR("key");
        var text = xor.Encrypt("Grim Tread");

        // The key repeats along the text; the first byte is G (47 hex) xor k (6B), which is 2C.
        Assert.Equal("LBcQBkUtGQAYDw==", text);
        Assert.Equal("Grim Tread", xor.Decrypt(text));
    }

    [Fact]
    public void Both_ends_arrive_at_the_same_key()
    {
        var client = new DiffieHellmanProtocol(EndpointSide.Client);
        var server = new DiffieHellmanProtocol(EndpointSide.Server);
        for (var i = 0; i < 100; i++)
        {
            var clientPart = client.GenerateSelfPublicPart();
            client.SetForeignPublicPart(server.GenerateSelfPublicPart());
            server.SetForeignPublicPart(clientPart);
            // From the second round on, this shows that a new exchange of public parts cancels the
            // validity gained in the round before.
            Assert.False(server.IsValid);

            server.SetForeignSecretPart(client.GenerateSelfSecterPart());
            client.SetForeignSecretPart(server.GenerateSelfSecterPart());
            Assert.True(client.IsValid && server.IsValid);
            Assert.Equal(client.GetAESKey(), server.GetAESKey());
            Assert.Matches("^[0-9A-F]{32}$", client.GetAESKey());
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-5)]
    public void An_impossible_modulus_ends_the_exchange(long modulus)
    {
        var client = new DiffieHellmanProtocol(EndpointSide.Client);
        client.GenerateSelfPublicPart();
        client.SetForeignPublicPart(modulus);

        // A modulus of zero or below yields the secret part 0, and a foreign secret part that
        // arrives later cannot make the exchange valid.
        Assert.Equal(0, client.GenerateSelfSecterPart());
        client.SetForeignSecretPart(1);
        Assert.False(client.IsValid);
    }
}
