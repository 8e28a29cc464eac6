using System.Text;

namespace Vek.Network.Encryption;

/// <summary>XOR obfuscation of strings. Provides no real security.</summary>
public sealed class XOR : IEncryptor
{
    private readonly string _secretKey;

    public XOR(string key)
    {
        // An empty key would make the modulo in MakeXOR divide by zero.
        ArgumentException.ThrowIfNullOrEmpty(key);
        _secretKey = key;
        Key = key;
    }

    public string Key { get; }

    /// <summary>XORs each character with the repeating key.</summary>
    public string MakeXOR(string text) => string.Create(text.Length, (text, _secretKey), static (result, source) =>
    {
        // With key "k", 'A' (65) becomes 65 ^ 107 = 42, and 42 ^ 107 gives 65 back.
        for (var i = 0; i < result.Length; i++)
            result[i] = (char)(source.text[i] ^ source._secretKey[i % source._secretKey.Length]);
    });

    public string Encrypt(string text) => Base64Encode(MakeXOR(text));

    public string Decrypt(string text) => MakeXOR(Base64Decode(text));

    /// <summary>
    /// The default EncryptDatagram of IEncryptor calls this overload, so it throws here too.
    /// </summary>
    public byte[] Encrypt(byte[] data) => throw new NotImplementedException("XOR encrypts strings only");

    public byte[] Decrypt(byte[] data) => throw new NotImplementedException("XOR decrypts strings only");

    private static string Base64Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    private static string Base64Decode(string text) => Encoding.UTF8.GetString(Convert.FromBase64String(text));
}
